/*
 * Times three parts of what is shown over heads: drawing a crowd's plates, building plates from
 * texts, and moving numbers. Each benchmark opens with Begin, which sets up a scene, a camera, a
 * font and the settings in shared singletons, and closes with End, which takes this down and
 * passes the result through. Because that state is shared, the two calls must come in pairs and
 * the benchmarks can't overlap. Check throws if the measured work was not what was meant.
 */
using DAraz.Pool;
using Orvex;
using Orvex.Core;
using Orvex.Hud;
using SkiaSharp;
using VeltEngine;

namespace Benchmarks;

/// <summary>What floats over heads.</summary>
static class Plates
{
    const int Crowd = 400, QuadsOfEach = 16, VertexBytes = 72;

    /// <summary>A crowd in view of a camera that turns, from far to near; the peer only copies vertices.</summary>
    [Measure("plates/frame")]
    public static Result Frame()
    {
        var eye = Begin();
        for (var id = 0; id < Crowd; id++)
        {
            // 40 columns from -20 to 19, three heights, and depths from 20 to 59. Id 125 stands at
            // (-15, 0, 32). The variable belongs to one turn of the loop, so the function below
            // keeps the place of its own id.
            var place = new Vector3(id % 40 - 20, id / 40 % 3, 20 + id / 10);
            HudTitleRender.Instance.RegisterTitle(id, 0, () => place, false).PushTitle("Abigail", EHudTitleType.EPlayerName, 0, HudLayoutCacheMgr.Instance.Create(id));
            HudLayoutCacheMgr.Instance.SetDirty(id);
        }
        // Runs after the titles are marked and outside the timing; the measured frames call only
        // HudRenderMgr.
        HudLayoutCacheMgr.Instance.LateUpdate(0);
        // 400 plates * 16 quads * 4 corners * 72 bytes = 1,843,200 bytes, copied in each run.
        byte[] from = new byte[Crowd * QuadsOfEach * 4 * VertexBytes], to = new byte[from.Length];
        var turn = 0f;
        var result = Result.Compare(
            () =>
            {
                // The angle grows by 0.01 degrees and starts over at 1, so the view changes from
                // frame to frame but the crowd stays in front.
                eye.Transform.Rotation = Quaternion.Euler(0, turn = (turn + 0.01f) % 1, 0);
                HudRenderMgr.Instance.LateUpdate(0.01f);
                HudRenderMgr.Instance.Draw(new HudView(eye, 1920, 1080, 1, 1), null, 0.01f);
            },
            () =>
            {
                // Nine longs of 8 bytes make up a vertex of 72.
                for (var i = 0; i < from.Length; i += VertexBytes)
                    for (var at = 0; at < VertexBytes; at += 8)
                        System.Runtime.CompilerServices.Unsafe.WriteUnaligned(ref to[i + at], System.Runtime.CompilerServices.Unsafe.ReadUnaligned<long>(ref from[i + at]));
            }, 1);
        // The peer's size rests on the constant. If plates came to have other quads, it would copy
        // too much or too little, so the run fails instead.
        Check(HudTitleRender.Instance.Get(0)!.Count == QuadsOfEach, "A plate has another number of quads");
        return End(result);
    }

    /// <summary>Plates from their texts; the peer shapes bare texts.</summary>
    [Measure("plates/build")]
    public static Result Build()
    {
        const int plates = 500;
        Begin();
        var names = Enumerable.Range(0, plates).Select(i => $"Wanderer {i}").ToArray();
        // One title takes all the names in turn, and one operation is one name.
        var title = HudTitleRender.Instance.RegisterTitle(1, 0, static () => Vector3.One, false);
        var groups = HudLayoutCacheMgr.Instance.Create(1);
        using var font = new SKFont { Size = 22 };
        return End(Result.Compare(
            () =>
            {
                foreach (var name in names)
                {
                    title.PushTitle(name, EHudTitleType.EPlayerName, 0, groups);
                    // Called after each push and not once at the end, or only the last name would
                    // be laid out.
                    groups.Rebuild();
                }
            },
            () =>
            {
                foreach (var name in names)
                    SKTextBlob.Create(name, font)?.Dispose();
            }, plates));
    }

    /// <summary>Numbers in flight; the peer only reads the same curves.</summary>
    [Measure("plates/numbers")]
    public static Result Numbers()
    {
        const int numbers = 200;
        var eye = Begin();
        var moves = new HudNumberAnimAttr { AlphaCurve = Curve(), ScaleCurve = Curve(), YMoveCure = Curve(), XMoveCure = Curve() };
        // With a duration of 1e9 seconds the numbers don't come to their end during the timing.
        // The peer divides by the same duration, so its share of time stays close to 0.
        var attrs = new HudNumberAttrs { DurationTime = 1e9f, MainSpriteAtts = new() { SpriteOrFoldName = "white_", AnimAttr = moves }, HDRExposure = Curve() };
        var entries = Enumerable.Range(0, numbers).Select(i =>
        {
            var entry = ZObjectPool<HudNumberEntry>.Shared.Rent();
            entry.Init(EHudNumberEffectType.EHeal, attrs, new() { Number = 1000 + i, Pos = new(i % 20, 1, 10) });
            return entry;
        }).ToArray();
        float time = 0, sum = 0;
        var result = Result.Compare(
            () =>
            {
                foreach (var entry in entries)
                    entry.Update(0.01f, eye.Transform.Position);
            },
            () =>
            {
                time += 0.01f;
                var share = time / attrs.DurationTime;
                // Five curves for each number, read at the same share.
                for (var i = 0; i < numbers; i++)
                    sum += moves.AlphaCurve.Evaluate(share) + moves.ScaleCurve.Evaluate(share) + moves.YMoveCure.Evaluate(share) + moves.XMoveCure.Evaluate(share) + attrs.HDRExposure.Evaluate(share);
            }, numbers);
        // Uses the sum, so the peer's readings are not without effect, and finds curves that give
        // NaN or infinity.
        Check(float.IsFinite(sum), "Curves have no values");
        return End(result);

        static KeyframeCurve Curve() => new(new Keyframe { Value = 1 }, new Keyframe { Time = 0.2f, Value = 2 }, new Keyframe { Time = 0.7f, Value = 1 }, new Keyframe { Time = 1 });
    }

    /// <summary>
    /// Set by Begin and disposed by End, which relies on it being there.
    /// </summary>
    static EntityScene? scene;

    static Camera Begin()
    {
        scene = new();
        GameContext.IsHudTest = true;
        // The font is read from the program's own folder, and a missing file stops the benchmark
        // here.
        HudMgr.Instance.HudFont = new Font("letters", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "letters.ttc")));
        var eye = new Scenode("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
        HudRenderMgr.Instance.Init();
        var settings = new Scenode("settings").AddComponent<HudAniSetting>();
        settings.TitleTextAttrConfig = new();
        // EPlayerName is the kind that Frame and Build push, so its entry has to be in the
        // settings before they are applied.
        settings.TitleTextAttrConfig.HudTitleTextAttrsDic[EHudTitleType.EPlayerName] = [new() { Size = 1 }];
        HudSetting.ApplySetting(settings);
        return eye;
    }

    /// <summary>
    /// Returns what it is given, so that a benchmark can end with it. Where the comparison is
    /// written as the argument, it is finished before anything is taken down.
    /// </summary>
    static Result End(Result result)
    {
        HudRenderMgr.Instance.UnInit();
        HudLayoutCacheMgr.Instance.UnInit();
        GameContext.IsHudTest = false;
        HudMgr.Instance.HudFont = null;
        scene!.Dispose();
        return result;
    }

    static void Check(bool condition, string message)
    {
        if (!condition)
            throw new InvalidOperationException(message);
    }
}
