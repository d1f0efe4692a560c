// Written by scripts/drawLogos.mjs.
import type { ImageSourcePropType } from 'react-native';
import coinsAAVE from '../../../assets/coins/AAVE.png';
import coinsADA from '../../../assets/coins/ADA.png';
import coinsALGO from '../../../assets/coins/ALGO.png';
import coinsAPE from '../../../assets/coins/APE.png';
import coinsAPT from '../../../assets/coins/APT.png';
import coinsARB from '../../../assets/coins/ARB.png';
import coinsATOM from '../../../assets/coins/ATOM.png';
import coinsAVAX from '../../../assets/coins/AVAX.png';
import coinsBCH from '../../../assets/coins/BCH.png';
import coinsBNB from '../../../assets/coins/BNB.png';
import coinsBONK from '../../../assets/coins/BONK.png';
import coinsBSV from '../../../assets/coins/BSV.png';
import coinsBTC from '../../../assets/coins/BTC.png';
import coinsCOMP from '../../../assets/coins/COMP.png';
import coinsCRV from '../../../assets/coins/CRV.png';
import coinsDASH from '../../../assets/coins/DASH.png';
import coinsDOGE from '../../../assets/coins/DOGE.png';
import coinsDOT from '../../../assets/coins/DOT.png';
import coinsETH from '../../../assets/coins/ETH.png';
import coinsFET from '../../../assets/coins/FET.png';
import coinsFIL from '../../../assets/coins/FIL.png';
import coinsFOGO from '../../../assets/coins/FOGO.png';
import coinsGALA from '../../../assets/coins/GALA.png';
import coinsHBAR from '../../../assets/coins/HBAR.png';
import coinsHYPE from '../../../assets/coins/HYPE.png';
import coinsICP from '../../../assets/coins/ICP.png';
import coinsINJ from '../../../assets/coins/INJ.png';
import coinsJUP from '../../../assets/coins/JUP.png';
import coinsKAS from '../../../assets/coins/KAS.png';
import coinsLDO from '../../../assets/coins/LDO.png';
import coinsLINEA from '../../../assets/coins/LINEA.png';
import coinsLINK from '../../../assets/coins/LINK.png';
import coinsLTC from '../../../assets/coins/LTC.png';
import coinsMEGA from '../../../assets/coins/MEGA.png';
import coinsMEME from '../../../assets/coins/MEME.png';
import coinsMNT from '../../../assets/coins/MNT.png';
import coinsMON from '../../../assets/coins/MON.png';
import coinsNEAR from '../../../assets/coins/NEAR.png';
import coinsOP from '../../../assets/coins/OP.png';
import coinsPAXG from '../../../assets/coins/PAXG.png';
import coinsPENDLE from '../../../assets/coins/PENDLE.png';
import coinsPEPE from '../../../assets/coins/PEPE.png';
import coinsPOL from '../../../assets/coins/POL.png';
import coinsRENDER from '../../../assets/coins/RENDER.png';
import coinsRUNE from '../../../assets/coins/RUNE.png';
import coinsS from '../../../assets/coins/S.png';
import coinsSEI from '../../../assets/coins/SEI.png';
import coinsSHIB from '../../../assets/coins/SHIB.png';
import coinsSOL from '../../../assets/coins/SOL.png';
import coinsSOPH from '../../../assets/coins/SOPH.png';
import coinsSPX from '../../../assets/coins/SPX.png';
import coinsSTABLE from '../../../assets/coins/STABLE.png';
import coinsSTRK from '../../../assets/coins/STRK.png';
import coinsSTX from '../../../assets/coins/STX.png';
import coinsSUI from '../../../assets/coins/SUI.png';
import coinsTIA from '../../../assets/coins/TIA.png';
import coinsTRX from '../../../assets/coins/TRX.png';
import coinsUNI from '../../../assets/coins/UNI.png';
import coinsUSDC from '../../../assets/coins/USDC.png';
import coinsXLM from '../../../assets/coins/XLM.png';
import coinsXMR from '../../../assets/coins/XMR.png';
import coinsXPL from '../../../assets/coins/XPL.png';
import coinsXRP from '../../../assets/coins/XRP.png';
import coinsZEC from '../../../assets/coins/ZEC.png';
import coinsZETA from '../../../assets/coins/ZETA.png';
import coinsZK from '../../../assets/coins/ZK.png';
import stocksAAPL from '../../../assets/stocks/AAPL.png';
import stocksAMD from '../../../assets/stocks/AMD.png';
import stocksARM from '../../../assets/stocks/ARM.png';
import stocksAVGO from '../../../assets/stocks/AVGO.png';
import stocksBABA from '../../../assets/stocks/BABA.png';
import stocksBB from '../../../assets/stocks/BB.png';
import stocksCOIN from '../../../assets/stocks/COIN.png';
import stocksCRCL from '../../../assets/stocks/CRCL.png';
import stocksDELL from '../../../assets/stocks/DELL.png';
import stocksEBAY from '../../../assets/stocks/EBAY.png';
import stocksGEV from '../../../assets/stocks/GEV.png';
import stocksGOOGL from '../../../assets/stocks/GOOGL.png';
import stocksHOOD from '../../../assets/stocks/HOOD.png';
import stocksHYUNDAI from '../../../assets/stocks/HYUNDAI.png';
import stocksINTC from '../../../assets/stocks/INTC.png';
import stocksMETA from '../../../assets/stocks/META.png';
import stocksMINIMAX from '../../../assets/stocks/MINIMAX.png';
import stocksNET from '../../../assets/stocks/NET.png';
import stocksNFLX from '../../../assets/stocks/NFLX.png';
import stocksNVDA from '../../../assets/stocks/NVDA.png';
import stocksPLTR from '../../../assets/stocks/PLTR.png';
import stocksQCOM from '../../../assets/stocks/QCOM.png';
import stocksRDDT from '../../../assets/stocks/RDDT.png';
import stocksSMSN from '../../../assets/stocks/SMSN.png';
import stocksSPCX from '../../../assets/stocks/SPCX.png';
import stocksTSLA from '../../../assets/stocks/TSLA.png';
import stocksZHIPU from '../../../assets/stocks/ZHIPU.png';
import stocksZM from '../../../assets/stocks/ZM.png';

type Pictures = Readonly<Record<string, ImageSourcePropType>>;

/** Each bundler has its own word for a picture, and images take them all. */
const known = (pictures: Record<string, unknown>) => pictures as Pictures;

/** Of main-dex coins, by asset. */
export const COIN_ICONS = known({
  AAVE: coinsAAVE,
  ADA: coinsADA,
  ALGO: coinsALGO,
  APE: coinsAPE,
  APT: coinsAPT,
  ARB: coinsARB,
  ATOM: coinsATOM,
  AVAX: coinsAVAX,
  BCH: coinsBCH,
  BNB: coinsBNB,
  BONK: coinsBONK,
  BSV: coinsBSV,
  BTC: coinsBTC,
  COMP: coinsCOMP,
  CRV: coinsCRV,
  DASH: coinsDASH,
  DOGE: coinsDOGE,
  DOT: coinsDOT,
  ETH: coinsETH,
  FET: coinsFET,
  FIL: coinsFIL,
  FOGO: coinsFOGO,
  GALA: coinsGALA,
  HBAR: coinsHBAR,
  HYPE: coinsHYPE,
  ICP: coinsICP,
  INJ: coinsINJ,
  JUP: coinsJUP,
  KAS: coinsKAS,
  LDO: coinsLDO,
  LINEA: coinsLINEA,
  LINK: coinsLINK,
  LTC: coinsLTC,
  MEGA: coinsMEGA,
  MEME: coinsMEME,
  MNT: coinsMNT,
  MON: coinsMON,
  NEAR: coinsNEAR,
  OP: coinsOP,
  PAXG: coinsPAXG,
  PENDLE: coinsPENDLE,
  PEPE: coinsPEPE,
  POL: coinsPOL,
  RENDER: coinsRENDER,
  RUNE: coinsRUNE,
  S: coinsS,
  SEI: coinsSEI,
  SHIB: coinsSHIB,
  SOL: coinsSOL,
  SOPH: coinsSOPH,
  SPX: coinsSPX,
  STABLE: coinsSTABLE,
  STRK: coinsSTRK,
  STX: coinsSTX,
  SUI: coinsSUI,
  TIA: coinsTIA,
  TRX: coinsTRX,
  UNI: coinsUNI,
  USDC: coinsUSDC,
  XLM: coinsXLM,
  XMR: coinsXMR,
  XPL: coinsXPL,
  XRP: coinsXRP,
  ZEC: coinsZEC,
  ZETA: coinsZETA,
  ZK: coinsZK,
});

/** Of companies on builder dexes, by asset. */
export const STOCK_ICONS = known({
  AAPL: stocksAAPL,
  AMD: stocksAMD,
  ARM: stocksARM,
  AVGO: stocksAVGO,
  BABA: stocksBABA,
  BB: stocksBB,
  COIN: stocksCOIN,
  CRCL: stocksCRCL,
  DELL: stocksDELL,
  EBAY: stocksEBAY,
  GEV: stocksGEV,
  GOOGL: stocksGOOGL,
  HOOD: stocksHOOD,
  HYUNDAI: stocksHYUNDAI,
  INTC: stocksINTC,
  META: stocksMETA,
  MINIMAX: stocksMINIMAX,
  NET: stocksNET,
  NFLX: stocksNFLX,
  NVDA: stocksNVDA,
  PLTR: stocksPLTR,
  QCOM: stocksQCOM,
  RDDT: stocksRDDT,
  SMSN: stocksSMSN,
  SPCX: stocksSPCX,
  TSLA: stocksTSLA,
  ZHIPU: stocksZHIPU,
  ZM: stocksZM,
});
