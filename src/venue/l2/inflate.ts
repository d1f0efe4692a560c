/** No frame of the venue unpacks to more. */
const INFLATED_MAX_BYTES = 262_144;

const FIRST_BUFFER_BYTES = 1024;
const CODE_BITS_MAX = 15;
/** Codes up to this length are looked up at once. Longer ones are rare. */
const LOOKUP_BITS = 9;

const END_OF_BLOCK = 256;
const FIRST_LENGTH = 257;
/** The fixed codes have two more than any stream may use. */
const SYMBOLS_MAX = 288;
const LITERAL_CODES_MAX = 286;
const DISTANCE_CODES_MAX = 30;

// prettier-ignore
const LENGTH_BASE = [3, 4, 5, 6, 7, 8, 9, 10, 11, 13, 15, 17, 19, 23, 27, 31, 35, 43, 51, 59, 67, 83, 99, 115, 131, 163, 195, 227, 258];
// prettier-ignore
const LENGTH_EXTRA_BITS = [0, 0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5, 0];
// prettier-ignore
const DISTANCE_BASE = [1, 2, 3, 4, 5, 7, 9, 13, 17, 25, 33, 49, 65, 97, 129, 193, 257, 385, 513, 769, 1025, 1537, 2049, 3073, 4097, 6145, 8193, 12289, 16385, 24577];
// prettier-ignore
const DISTANCE_EXTRA_BITS = [0, 0, 0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 9, 9, 10, 10, 11, 11, 12, 12, 13, 13];
const CODE_LENGTH_ORDER = [16, 17, 18, 0, 8, 7, 9, 6, 10, 5, 11, 4, 12, 3, 13, 2, 14, 1, 15];

/** The codes of one block. The buffers are reused: a frame a moment would feed the garbage collector. */
class HuffmanCodes {
  /** By the next bits of the input: symbol × 16 + code length, or 0 when the code is longer. */
  readonly lookup = new Uint16Array(1 << LOOKUP_BITS);
  /** Picks the bits to look up: no more than the longest code has. */
  lookupMask = 0;
  /** How many codes there are of each length. */
  readonly counts = new Uint16Array(CODE_BITS_MAX + 1);
  /** Symbols in the order of their codes. */
  readonly symbols = new Uint16Array(SYMBOLS_MAX);

  /** The codes follow from their lengths alone: shorter first, then in the order of the symbols. */
  build(lengths: Uint8Array, from: number, to: number): this {
    const { lookup, counts, symbols } = this;
    counts.fill(0);
    for (let at = from; at < to; at += 1) counts[lengths[at]!]! += 1;
    counts[0] = 0;

    let lookupBits = LOOKUP_BITS;
    while (lookupBits > 1 && counts[lookupBits] === 0) lookupBits -= 1;
    const lookupSize = 1 << lookupBits;
    this.lookupMask = lookupSize - 1;
    lookup.fill(0, 0, lookupSize);

    let index = 0;
    let code = 0;
    for (let length = 1; length <= CODE_BITS_MAX; length += 1) {
      code = (code + counts[length - 1]!) << 1;
      nextCode[length] = code;
      nextIndex[length] = index;
      index += counts[length]!;
    }
    for (let at = from; at < to; at += 1) {
      const length = lengths[at]!;
      if (length === 0) continue;
      const symbol = at - from;
      symbols[nextIndex[length]!] = symbol;
      nextIndex[length]! += 1;
      const ownCode = nextCode[length]!;
      nextCode[length]! += 1;
      if (length > LOOKUP_BITS) continue;
      const entry = (symbol << 4) | length;
      // Codes arrive with their first bit lowest, followed by whatever comes next.
      let bits = REVERSED[ownCode]! >> (LOOKUP_BITS - length);
      for (; bits < lookupSize; bits += 1 << length) lookup[bits] = entry;
    }
    return this;
  }
}

const nextCode = new Uint16Array(CODE_BITS_MAX + 1);
const nextIndex = new Uint16Array(CODE_BITS_MAX + 1);

/** Each number of `LOOKUP_BITS` bits read backwards. */
const REVERSED = Uint16Array.from({ length: 1 << LOOKUP_BITS }, (_, number) => {
  let bits = 0;
  for (let bit = 0; bit < LOOKUP_BITS; bit += 1) bits = (bits << 1) | ((number >> bit) & 1);
  return bits;
});

const codeLengths = new Uint8Array(LITERAL_CODES_MAX + DISTANCE_CODES_MAX);
const lengthCodes = new HuffmanCodes();
const literalCodes = new HuffmanCodes();
const distanceCodes = new HuffmanCodes();
let fixedCodes: { literals: HuffmanCodes; distances: HuffmanCodes } | null = null;

/** Taken up again by each call: a fresh buffer costs as much as a third of the unpacking. */
let output = new Uint8Array(FIRST_BUFFER_BYTES);

/**
 * Unpacks a raw DEFLATE stream (RFC 1951), without the wrapper of zlib or gzip. The bytes stand
 * until the next call.
 */
export function inflateRaw(input: Uint8Array, capBytes = INFLATED_MAX_BYTES): Uint8Array {
  return new Inflation(input, capBytes).run();
}

class Inflation {
  private written = 0;
  private read = 0;
  private held = 0;
  private heldBits = 0;

  constructor(
    private readonly input: Uint8Array,
    private readonly capBytes: number,
  ) {}

  run(): Uint8Array {
    let isLast = false;
    while (!isLast) {
      isLast = this.take(1) === 1;
      const type = this.take(2);
      if (type === 0) {
        this.copyStored();
      } else if (type === 1) {
        fixedCodes ??= buildFixedCodes();
        this.unpackBlock(fixedCodes.literals, fixedCodes.distances);
      } else if (type === 2) {
        this.takeCodes();
        this.unpackBlock(literalCodes, distanceCodes);
      } else {
        fail('bad block');
      }
    }
    return output.subarray(0, this.written);
  }

  private fill(bits: number) {
    while (this.heldBits < bits && this.read < this.input.length) {
      this.held |= this.input[this.read]! << this.heldBits;
      this.read += 1;
      this.heldBits += 8;
    }
  }

  private take(bits: number): number {
    if (this.heldBits < bits) this.fill(bits);
    if (this.heldBits < bits) fail('cut short');
    const value = this.held & ((1 << bits) - 1);
    this.held >>>= bits;
    this.heldBits -= bits;
    return value;
  }

  private takeSymbol(codes: HuffmanCodes): number {
    if (this.heldBits < CODE_BITS_MAX) this.fill(CODE_BITS_MAX);
    const found = codes.lookup[this.held & codes.lookupMask]!;
    const length = found & 15;
    if (length === 0) return this.takeLongSymbol(codes);
    if (length > this.heldBits) fail('cut short');
    this.held >>>= length;
    this.heldBits -= length;
    return found >> 4;
  }

  /** Bit by bit: codes of one length are consecutive numbers, and follow on from the shorter ones. */
  private takeLongSymbol({ counts, symbols }: HuffmanCodes): number {
    let code = 0;
    let first = 0;
    let index = 0;
    for (let length = 1; length <= CODE_BITS_MAX; length += 1) {
      code = (code << 1) | this.take(1);
      const count = counts[length]!;
      if (code - first < count) return symbols[index + code - first]!;
      index += count;
      first = (first + count) << 1;
    }
    return fail('no such code');
  }

  private makeRoom(bytes: number) {
    const needed = this.written + bytes;
    if (needed > this.capBytes) fail('too long');
    if (needed <= output.length) return;
    const larger = new Uint8Array(Math.max(output.length * 2, needed));
    larger.set(output.subarray(0, this.written));
    output = larger;
  }

  private copyStored() {
    const { input } = this;
    // The rest of the current byte is padding; whole bytes read ahead are given back.
    const start = this.read - (this.heldBits >> 3);
    if (start + 4 > input.length) fail('cut short');
    const length = input[start]! | (input[start + 1]! << 8);
    const check = input[start + 2]! | (input[start + 3]! << 8);
    if (length !== (check ^ 0xffff)) fail('bad stored length');
    const end = start + 4 + length;
    if (end > input.length) fail('cut short');
    this.makeRoom(length);
    output.set(input.subarray(start + 4, end), this.written);
    this.written += length;
    this.read = end;
    this.held = 0;
    this.heldBits = 0;
  }

  private takeCodes() {
    const literals = this.take(5) + FIRST_LENGTH;
    const distances = this.take(5) + 1;
    const lengths = this.take(4) + 4;
    if (literals > LITERAL_CODES_MAX || distances > DISTANCE_CODES_MAX) fail('too many codes');

    codeLengths.fill(0, 0, CODE_LENGTH_ORDER.length);
    for (let at = 0; at < lengths; at += 1) codeLengths[CODE_LENGTH_ORDER[at]!] = this.take(3);
    lengthCodes.build(codeLengths, 0, CODE_LENGTH_ORDER.length);

    const all = literals + distances;
    let at = 0;
    while (at < all) {
      const symbol = this.takeSymbol(lengthCodes);
      if (symbol < 16) {
        codeLengths[at] = symbol;
        at += 1;
        continue;
      }
      if (symbol === 16 && at === 0) fail('nothing to repeat');
      const repeated = symbol === 16 ? codeLengths[at - 1]! : 0;
      const times =
        symbol === 16 ? this.take(2) + 3 : symbol === 17 ? this.take(3) + 3 : this.take(7) + 11;
      if (at + times > all) fail('too many lengths');
      codeLengths.fill(repeated, at, at + times);
      at += times;
    }
    literalCodes.build(codeLengths, 0, literals);
    distanceCodes.build(codeLengths, literals, all);
  }

  private unpackBlock(literals: HuffmanCodes, distances: HuffmanCodes) {
    for (;;) {
      const symbol = this.takeSymbol(literals);
      if (symbol === END_OF_BLOCK) return;
      if (symbol < END_OF_BLOCK) {
        this.makeRoom(1);
        output[this.written] = symbol;
        this.written += 1;
        continue;
      }
      const lengthIndex = symbol - FIRST_LENGTH;
      if (lengthIndex >= LENGTH_BASE.length) fail('bad length');
      const length = LENGTH_BASE[lengthIndex]! + this.take(LENGTH_EXTRA_BITS[lengthIndex]!);
      const distanceIndex = this.takeSymbol(distances);
      if (distanceIndex >= DISTANCE_BASE.length) fail('bad distance');
      const distance =
        DISTANCE_BASE[distanceIndex]! + this.take(DISTANCE_EXTRA_BITS[distanceIndex]!);
      this.copyBack(distance, length);
    }
  }

  private copyBack(distance: number, length: number) {
    if (distance > this.written) fail('distance too far');
    this.makeRoom(length);
    const end = this.written + length;
    // Byte by byte: a match may overlap the bytes that it produces.
    for (let at = this.written; at < end; at += 1) output[at] = output[at - distance]!;
    this.written = end;
  }
}

function fail(reason: string): never {
  throw new Error(`deflate: ${reason}`);
}

function buildFixedCodes() {
  const lengths = new Uint8Array(SYMBOLS_MAX).fill(8);
  lengths.fill(9, 144, 256);
  lengths.fill(7, 256, 280);
  return {
    literals: new HuffmanCodes().build(lengths, 0, SYMBOLS_MAX),
    distances: new HuffmanCodes().build(new Uint8Array(DISTANCE_CODES_MAX).fill(5), 0, 30),
  };
}
