/*
 * Measures the work that a fight's screen causes in each frame, for countdowns and for a mini map.
 * Fight changes texts and bars on an engine canvas, against the same controls in a headless
 * Avalonia window. Map moves a thousand marks and calls the map's private Update, against a
 * geometry library that transforms as many points. Each run covers Frames frames, and the frame
 * counters go on from run to run, so the values keep changing. MakeScreen, MakePeer and MakeMap
 * build the scenes once, before anything is compared.
 */
using System.Diagnostics;
using System.Reflection;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Threading;
using Cysharp.Text;
using NetTopologySuite.Geometries;
using NetTopologySuite.Geometries.Utilities;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Sdft;
using Canvas = VeltEngine.Canvas;

namespace Benchmarks;

/// <summary>What changes on the screen in each frame of a fight.</summary>
static class FightScreen
{
    /// <summary>
    /// Marks equals Land on purpose of the formulas below: 37 and 53 share no factor with 1000, so
    /// no two marks get the same x or the same z.
    /// </summary>
    const int Countdowns = 14, Marks = 1000, Frames = 50, Land = 1000;

    /// <summary>Countdowns of skills, buffs and a boss, each with its seconds and its bar.</summary>
    [Measure("hud/fight")]
    public static Result Fight()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        VeltEngine.Screen.SetResolution(1920, 1080, false);
        var (texts, bars) = MakeScreen();
        var font = new FontAsset { Name = "letters", SourceFont = new("letters", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "letters.ttc"))) };
        // All texts share one font asset, so its glyphs are prepared once and not for each text.
        foreach (var text in texts)
            text.Font = font;
        var (time, peerTime) = (0, 0);
        // The peer's many methods would keep the compiler from ours.
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 1500;)
            Show();
        var (labels, fills) = MakePeer();
        return Result.Compare(Show, () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                var left = LeftAt(++peerTime);
                for (var place = 0; place < Countdowns; place++)
                {
                    // Each place shows another number: with 9.9 left, place 3 shows 12.9.
                    labels[place].Text = $"{left + place:F1}";
                    // A ProgressBar runs from 0 to 100 by default, while FillAmount below takes a
                    // fraction: 9.9 seconds are 99 here and 0.99 there.
                    fills[place].Value = left * 10;
                }
                // The application was set up without a main loop, so queued layout work and the
                // render tick have to be driven by hand, or nothing would be drawn.
                Dispatcher.UIThread.RunJobs();
                AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            }
        }, Frames, rounds: 100);

        void Show()
        {
            for (var i = 0; i < Frames; i++)
            {
                var left = LeftAt(++time);
                for (var place = 0; place < Countdowns; place++)
                {
                    using var text = ZString.CreateStringBuilder();
                    text.AppendFormat("{0:F1}", left + place);
                    // The span lies in the builder's buffer, which is given back at the end of
                    // this pass, so the text has to take it now.
                    texts[place].SetText(text.AsSpan());
                    bars[place].FillAmount = left / 10;
                }
                // Brings the canvases up to date within the frame, so that the cost of the changes
                // falls into the measure.
                Canvas.ForceUpdateCanvases();
            }
        }
    }

    /// <summary>All marks of a round map move and are tested against its rim; the peer moves as many points.</summary>
    [Measure("hud/map")]
    public static Result Map()
    {
        using var scene = new EntityScene();
        var (map, flags) = MakeMap();
        // The same places as in Step, before the shift: mark 30 lies at 1110 % 1000 = 110 and 1590
        // % 1000 = 590.
        var points = new GeometryFactory().CreateMultiPointFromCoords([.. Enumerable.Range(0, Marks).Select(mark => new Coordinate(mark * 37 % Land, mark * 53 % Land))]);
        var (time, peerTime, seen) = (0, 0, 0d);
        Step();
        var place = flags[^1].UIPos;
        Step();
        // Guards the measure's meaning: if all marks were inside or all outside, only one branch
        // of the rim test would be timed.
        global::Assert.True(flags.Exists(flag => flag.IsOutMiniMap) && flags.Exists(flag => !flag.IsOutMiniMap), "All marks lie on the same side of the rim.");
        return Result.Compare(() =>
        {
            for (var i = 0; i < Frames; i++)
                Step();
        }, () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                var move = AffineTransformation.ScaleInstance(0.5, 0.5).Translate(++peerTime % 100, 0);
                // Transform makes a new geometry, and adding up a coordinate gives the result a
                // use. Point 0 lies at the origin, so it adds just the shift, 1 in the first
                // frame.
                seen += move.Transform(points).Coordinates[0].X;
            }
        }, Frames);

        void Step()
        {
            // The shift runs from 0 to 99 and starts over, so the marks stay near the land however
            // long the measure lasts.
            var step = ++time % 100;
            for (var mark = 0; mark < Marks; mark++)
                flags[mark].WorldPos = new(mark * 37 % Land + step, 0, mark * 53 % Land);
            update.Invoke(map, null);
        }
    }

    /// <summary>
    /// Looked up once, by name. If the method is renamed, this is null and the first Step throws.
    /// </summary>
    static readonly MethodInfo update = typeof(MiniMap).GetMethod("Update", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>
    /// Falls by a tenth in each frame and starts over after a hundred: frame 1 gives 9.9, frame 99
    /// gives 0.1, frame 100 gives 10 again. It never reaches zero.
    /// </summary>
    static float LeftAt(int frame) => 10 - frame % 100 * 0.1f;

    static (ZSdftText[], ZImage[]) MakeScreen()
    {
        var canvas = new Scenode("canvas", typeof(Canvas));
        return (Make<ZSdftText>(), Make<ZImage>());

        T[] Make<T>() where T : Component => [.. Enumerable.Range(0, Countdowns).Select(place =>
        {
            var node = new Scenode("part", typeof(RectTransform));
            // The parts stand in a row, 130 apart and 120 wide, from -900 to 790, which leaves
            // gaps of 10 and keeps them on a screen 1920 wide.
            node.Transform.SetParent(canvas.Transform, false);
            (((RectTransform)node.Transform).SizeDelta, ((RectTransform)node.Transform).AnchoredPosition) = (new(120, 40), new(place * 130 - 900, 0));
            return node.AddComponent<T>();
        })];
    }

    static (TextBlock[], ProgressBar[]) MakePeer()
    {
        Avalonia.AppBuilder.Configure<Avalonia.Application>().UseHeadless(new AvaloniaHeadlessPlatformOptions()).SetupWithoutStarting();
        var canvas = new Avalonia.Controls.Canvas { Width = 1920, Height = 1080 };
        var labels = Enumerable.Range(0, Countdowns).Select(_ => new TextBlock { Width = 120, Height = 40 }).ToArray();
        var fills = Enumerable.Range(0, Countdowns).Select(_ => new ProgressBar { Width = 120, Height = 16 }).ToArray();
        for (var place = 0; place < Countdowns; place++)
        {
            Avalonia.Controls.Canvas.SetLeft(labels[place], place * 130);
            Avalonia.Controls.Canvas.SetLeft(fills[place], place * 130);
        }
        canvas.Children.AddRange(labels);
        canvas.Children.AddRange(fills);
        Lists.Open(canvas, 1920, 1080);
        return (labels, fills);
    }

    static (MiniMap, List<MapFlag>) MakeMap()
    {
        var land = new Scenode("land");
        // Inactive while its size is being set, so that the region is complete when it is switched
        // on. The map's view below is handled in the same way.
        land.SetActive(false);
        Lists.Set(land.AddComponent<ZSceneMapRegion>(), "size_", new Vector3(Land * 2, Land * 2, Land * 2));
        land.SetActive(true);
        // The player stands in the middle of the land, with marks on all sides.
        MiniMapManager.Instance.PlayerPos = new(Land / 2, 0, Land / 2);

        var canvas = new Scenode("canvas", typeof(Canvas));
        var view = new Scenode("map", typeof(RectTransform));
        view.SetActive(false);
        view.Transform.SetParent(canvas.Transform, false);
        var picture = new Scenode("picture", typeof(RectTransform), typeof(ZRawImage));
        picture.Transform.SetParent(view.Transform, false);
        ((RectTransform)picture.Transform).SizeDelta = new(Land, Land);
        var map = view.AddComponent<MiniMap>();
        // Fields are set by their names as strings, so the compiler does not notice when one of
        // them is renamed in the map.
        Lists.Set(map, "mapBgImg_", picture.GetComponent<ZRawImage>()!);
        Lists.Set(map, "borderArrowRadius_", 100f);
        view.SetActive(true);
        map.MapSize = new(Land, Land);
        // Each frame, not twenty times a second.
        Lists.Set(map, "updateFrequency_", 0f);
        List<MapFlag> flags = [];
        for (var mark = 0; mark < Marks; mark++)
        {
            var node = new Scenode("mark", typeof(RectTransform), typeof(ZImage), typeof(MapFlag));
            node.Transform.SetParent(picture.Transform, false);
            var flag = node.GetComponent<MapFlag>()!;
            Lists.Set(flag, "rootTrans_", node.Transform);
            map.AddMapFlag((int)MapFlagTypeEnum.NotEntity, mark + 1, 0, default, flag, false);
            // The order of the list matters: Step takes flags[mark] to be the flag with id mark +
            // 1.
            flags.Add(flag);
        }
        return (map, flags);
    }
}
