import { TELL_APP } from '@/platform/tellApp';
import { colors } from '@/ui/tokens';

/** Functions of the page. */
export const PAGE_CALLS = { set: '__set', cross: '__cross', clearCross: '__clearCross' } as const;

const AVATAR_PX = 26;

const LOOK = {
  background: colors.bg.base,
  rule: colors.border.hairline,
  text: colors.text.muted,
  up: colors.side.long,
  down: colors.side.short,
};

/** The page that draws the chart. It loads nothing from outside. */
export const chartPage = (library: string): string => `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline'; style-src 'unsafe-inline'; img-src data:">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<title>Chart</title>
<style>
html, body, #chart { margin: 0; height: 100%; overflow: hidden; background: ${LOOK.background}; }
#avatar { position: absolute; z-index: 9; box-sizing: border-box; width: ${AVATAR_PX}px; height: ${AVATAR_PX}px; border: 2px solid ${colors.accent.paper}; border-radius: 50%; object-fit: cover; pointer-events: none; }
</style>
</head>
<body>
<div id="chart"></div>
<img id="avatar" alt="" hidden>
<script>${library}</script>
<script>${TELL_APP}
(${SCRIPT})(${JSON.stringify(LOOK)});</script>
</body>
</html>`;

/** As text: the phone's engine keeps no source of its functions. */
const SCRIPT = `function (look) {
  var avatar = document.getElementById('avatar');
  var chart = LightweightCharts.createChart(document.getElementById('chart'), {
    autoSize: true,
    layout: { background: { color: look.background }, textColor: look.text, fontFamily: 'monospace' },
    grid: { vertLines: { color: look.rule }, horzLines: { color: look.rule } },
    rightPriceScale: { borderColor: look.rule },
    timeScale: { borderColor: look.rule, timeVisible: true, secondsVisible: false },
    crosshair: { mode: LightweightCharts.CrosshairMode.Normal },
    handleScroll: false,
    handleScale: false,
  });
  var prices = chart.addSeries(LightweightCharts.CandlestickSeries, {
    upColor: look.up,
    downColor: look.down,
    wickUpColor: look.up,
    wickDownColor: look.down,
    borderVisible: false,
  });
  var volumes = chart.addSeries(LightweightCharts.HistogramSeries, {
    priceFormat: { type: 'volume' },
    priceScaleId: 'vol',
    lastValueVisible: false,
    priceLineVisible: false,
  });
  volumes.priceScale().applyOptions({ scaleMargins: { top: 0.82, bottom: 0 } });

  var candles = [];
  var lines = [];
  var entry = null;

  function placeEntry() {
    var x = entry && chart.timeScale().timeToCoordinate(entry.time);
    var y = entry && prices.priceToCoordinate(entry.price);
    avatar.hidden = x === null || y === null;
    if (avatar.hidden) return;
    if (avatar.getAttribute('src') !== entry.img) avatar.src = entry.img;
    avatar.style.left = x - ${AVATAR_PX / 2} + 'px';
    avatar.style.top = y - ${AVATAR_PX / 2} + 'px';
  }

  // The chart moves its scales a moment after it was given data.
  function syncEntry() {
    requestAnimationFrame(placeEntry);
    setTimeout(placeEntry, 160);
  }

  function fit() {
    chart.timeScale().fitContent();
    syncEntry();
  }

  window.${PAGE_CALLS.set} = function (data) {
    candles = data.candles;
    prices.applyOptions({
      priceFormat: { type: 'price', precision: data.decimals, minMove: Math.pow(10, -data.decimals) },
    });
    prices.setData(candles);
    volumes.setData(candles.map(function (candle) {
      var color = candle.close >= candle.open ? look.up : look.down;
      return { time: candle.time, value: candle.volume, color: color + '55' };
    }));
    lines.forEach(function (line) { prices.removePriceLine(line); });
    lines = data.lines.map(function (line) {
      return prices.createPriceLine({
        price: line.price,
        color: line.color,
        title: line.title,
        lineWidth: 1,
        lineStyle: LightweightCharts.LineStyle.Solid,
        axisLabelVisible: true,
      });
    });
    entry = data.entry;
    fit();
  };

  window.${PAGE_CALLS.cross} = function (x, y) {
    var time = chart.timeScale().coordinateToTime(x);
    var price = prices.coordinateToPrice(y);
    if (time === null || price === null) return;
    chart.setCrosshairPosition(price, time, prices);
    // The chart itself tells only of a crosshair that a finger has set.
    var candle = candles.find(function (one) { return one.time === time; });
    tellApp(JSON.stringify(candle
      ? { type: 'cross', o: candle.open, h: candle.high, l: candle.low, c: candle.close, v: candle.volume }
      : { type: 'cross' }));
  };

  window.${PAGE_CALLS.clearCross} = function () { chart.clearCrosshairPosition(); };

  // Also told of the first size, which may come after the first data.
  chart.timeScale().subscribeSizeChange(fit);
  tellApp(JSON.stringify({ type: 'ready' }));
}`;
