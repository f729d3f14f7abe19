/*
 * Checks that a burning slash shows the same looks frame by frame whatever happened before:
 * reused, beside another, hidden, paused or scrubbed in a preview. A first run fills a list of
 * expected looks, one a frame at 60 frames per second, so index i stands for i / 60 s. Later runs
 * are recorded in the same way and compared with that list or a part of it. Look reads the values
 * off an effect and rounds them so that they can be compared.
 */
using Magic;
using Orvex.ZEffect;
using VeltEngine;
using VeltEngine.Timeline;
using World.Tests.Bodies;

namespace World.Tests.Shows;

/// <summary>What the timeline of an effect shows, whatever became of the effect before.</summary>
public class EffectTimelineTests
{
    const int Frames = 18;

    static readonly int dissolve = Shader.PropertyId("_DissolveValue"), color = Shader.PropertyId("_MainColor");

    [Fact]
    public void Each_slash_looks_like_the_only_one() => BodyStage.Run(stage =>
    {
        var template = stage.Load<Scenode>("effect/slash_burning");
        var expected = new List<Look>();
        var first = Add();
        See(stage, first, Frames, expected);
        // It burns away in the end, and has turned meanwhile.
        Assert.Equal(0, expected[0].Dissolved);
        Assert.True(expected[^1].Dissolved > 0.6f && expected[^1].Color != expected[0].Color);
        Assert.InRange(expected[^1].Turn, 80, 130);
        Assert.Contains(expected, look => look.Specks > 3);

        Hide(first);
        // A second one begins a tenth of a second after the first.
        var (early, late) = (new List<Look>(), new List<Look>());
        first.SetActive(true);
        See(stage, first, 6, early);
        var second = Add();
        // One frame per pass, so both are looked at in the same frame. The first one already has 6
        // looks and is full after 12 more; the second needs all 18.
        for (var frame = 0; frame < Frames; frame++)
            stage.Pass(1 / 60f, () =>
            {
                late.Add(Look.At(second));
                if (early.Count < Frames)
                    early.Add(Look.At(first));
            });
        Assert.Equal(expected, early);
        Assert.Equal(expected, late);

        // Unseen for a while, it begins anew.
        var binder = second.GetComponent<EffectBinder_Runtime>()!;
        binder.UpdateGrades(uint.MaxValue);
        binder.UpdateGrades(0);
        stage.Pass(0.1f);
        binder.UpdateGrades(uint.MaxValue);
        See(stage, second, Frames, late = []);
        Assert.Equal(expected, late);

        // Pausing at 0.2 s jumps to look 12, since 0.2 * 60 = 12, and going on from 0.1 s starts
        // again at look 6.
        binder.SetPaused(true, 0.2f);
        var held = Look.At(second);
        Assert.Equal(expected[12], held);
        stage.Pass(0.1f);
        Assert.Equal(held, Look.At(second));
        binder.SetPaused(false, 0.1f);
        See(stage, second, 6, late = []);
        Assert.Equal(expected[6..12], late);

        Scenode Add()
        {
            var effect = VeltObject.Instantiate(template);
            effect.Transform.Position = new(0, 1, 0);
            return effect;
        }

        static void Hide(Scenode effect) => effect.SetActive(false);
    });

    [Fact]
    public void A_preview_shows_any_moment_of_an_effect() => BodyStage.Run(stage =>
    {
        var (template, expected) = (stage.Load<Scenode>("effect/slash_burning"), new List<Look>());
        See(stage, VeltObject.Instantiate(template), Frames, expected);
        MagicMessageComponent.Instance.RefreshAttacker(new Scenode("attacker"));
        var clip = new Effect();
        clip.behaviour!.DragFXScenode = template;
        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { new EffectTrack { Clips = { new() { Asset = clip, Duration = 1 } } } } };
        director.Play();
        // The elements are worked out from left to right, so the preview goes back from 0.2 to
        // 0.15 s and then ahead to 0.25 s: looks 12, 9 and 15.
        Assert.Equal([expected[12], expected[9], expected[15]], [At(0.2), At(0.15), At(0.25)]);
        MagicMessageComponent.Instance.Release();

        Look At(double time)
        {
            director.Time = time;
            // One frame lets the timeline show the time just set; the look must be that moment's,
            // not the next frame's.
            stage.Pass(1 / 60f);
            return Look.At(clip.behaviour!.FXObject!);
        }
    });

    static void See(BodyStage stage, Scenode effect, int frames, List<Look> looks) => stage.Pass(frames / 60f, () => looks.Add(Look.At(effect)));

    /// <summary>
    /// Being a record, it compares by value, which the list comparisons rest on.
    /// </summary>
    readonly record struct Look(float Dissolved, Color Color, float Turn, int Specks)
    {
        public static Look At(Scenode effect)
        {
            var arc = effect.GetComponentInChildren<MeshRenderer>()!;
            var values = new MaterialPropertyBlock();
            arc.GetPropertyBlock(values);
            return new(MathF.Round(values.GetFloat(dissolve), 3), Rounded(values.GetColor(color)), MathF.Round(arc.Transform.LocalEulerAngles.Y), effect.GetComponentInChildren<ParticleSystem>()!.ParticleCount);

            // Frames do not begin at exactly the same share of a time.
            static Color Rounded(Color exact) => new(MathF.Round(exact.R, 2), MathF.Round(exact.G, 2), MathF.Round(exact.B, 2), MathF.Round(exact.A, 2));
        }
    }
}
