/*
 * Steps the village through the quality grades and compares the passes that were drawn with a
 * table. The table names each pass with a letter for each grade at which it must draw; at the
 * others it must not. Note gathers the passes of the main camera at the end of its rendering, and
 * the loop lets frames go by until they agree with the table or its patience ends. Failed passes,
 * targets left over and changed shader keywords are gathered along the way and reported together
 * with logged errors.
 */
using Data.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.Streaming;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Grade.Tests;

public sealed partial class GradeTests
{
    /// <summary>At which grades each pass draws the village by day: low, medium, high, very high. What waits for blows, talks or screens has no row.</summary>
    static readonly Dictionary<Type, string> grades = new()
    {
        [typeof(ZShadowCastPass)] = "L-HV", [typeof(ZShadowCachePass)] = "-M--", [typeof(ZObjectShadowPass)] = "-M--", [typeof(ShadowCharacterPass)] = "-MHV", [typeof(ShadowASMPass)] = "--HV",
        [typeof(ZHizMapPass)] = "-MHV", [typeof(ZHizShadowMaskPass)] = "--HV", [typeof(ZHbaoRenderPass)] = "--H-", [typeof(ZSsaoPass)] = "---V", [typeof(ZScreenSpaceGlobalIlluminationPass)] = "---V",
        [typeof(ZCompositionAfterLightingPass)] = "---V", [typeof(ZCustomDepthPass)] = "--HV", [typeof(ZRimPass)] = "--HV", [typeof(ZSobelOutlineFinalPass)] = "--HV",
        [typeof(ZGBufferPass)] = "---V", [typeof(ZDeferredLightingPass)] = "---V", [typeof(ZSSRPass)] = "---V", [typeof(ZPostFogPass)] = "-MHV",
        [typeof(ZCopyColorPass)] = "---V", [typeof(ZCopyColorAfterTransparentPassScene)] = "---V", [typeof(ZDrawDepthOnlyPass)] = "--HV",
        [typeof(ZFSR3RenderPass)] = "-MHV", [typeof(ZColorGradingRenderPass)] = "-MHV",
    };

    /// <summary>Frames.</summary>
    const int Patience = 100;

    /// <summary>
    /// A row is checked both ways: with "L-HV" the pass must draw at low, high and very high, and
    /// drawing at medium is as wrong as being missing at low.
    /// </summary>
    [Fact]
    public void Each_pass_draws_at_its_grades_and_leaves_nothing_behind()
    {
        var wrong = new List<string>();
        // The world is made and given up within this call, so that errors logged while it starts
        // or ends count as well.
        var errors = LoggedErrors.During(() =>
        {
            var clock = new SteppedClock(noon);
            using var world = new LocalWorld(new() { Clock = clock }) { Frame = 0.1f };
            var player = world.SignIn("ann");
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && StreamingManager.Instance.Ready);
            var (walker, drawn) = (new Walker(world), new HashSet<Type>());
            RenderEvents.EndCamera += Note;
            // Only lands that are closed in have it on.
            ZHizShadowMaskPass.IsRuntimeActive = true;
            // The keywords found at the first low grade. Low comes again as the last step, and
            // whatever a higher grade has switched on and not off shows there.
            HashSet<string>? atFirst = null;
            // Very high comes twice, with sunbeams and without: its rows must hold both times.
            foreach (var (grade, letter, hasSunbeams) in new[]
            {
                (EQualityGrade.ELow, 'L', false), (EQualityGrade.EMiddle, 'M', false), (EQualityGrade.EHigh, 'H', false), (EQualityGrade.EVeryHigh, 'V', true), (EQualityGrade.EVeryHigh, 'V', false), (EQualityGrade.ELow, 'L', false),
            })
            {
                QualityGradeSetting.QualityGrade = grade;
                QualityGradeSetting.EnableLightScattering = hasSunbeams;
                // Bodies are dressed anew for another grade, and there is no shadow of one that isn't there.
                var others = grades.Where(row => row.Value.Contains(letter) != drawn.Contains(row.Key));
                // The query is lazy and looks at the drawn passes anew whenever it is asked, so it
                // tells what is wrong after the latest frame. At least 3 frames pass, even if all
                // agrees at once; then it goes on only while a row disagrees, up to 100 frames.
                for (var frame = 0; frame < 3 || others.Any() && frame < Patience; frame++)
                {
                    // Emptied before each frame: a pass that drew only earlier, at the old grade,
                    // must not count.
                    drawn.Clear();
                    walker.Pass(world.Frame);
                }
                // Evaluated once more after the loop, this names just the rows that still
                // disagree.
                wrong.AddRange(others.Select(row => $"{row.Key.Name} {(drawn.Contains(row.Key) ? "draws" : "doesn't draw")} at {grade}"));
                wrong.AddRange(ZScriptableRenderer.Instance!.RendererPasses.Where(pass => pass.runtimeActive && !pass.isUsable).Select(pass => $"{pass.GetType().Name} has failed at {grade}"));
                if (RenderTargets.TemporaryCount > 0)
                    wrong.Add($"{RenderTargets.TemporaryCount} targets are left at {grade}");
                if (letter == 'L' && (atFirst ??= [.. Shader.GlobalKeywords]) is var before && !before.SetEquals(Shader.GlobalKeywords))
                    wrong.Add($"keywords were {string.Join(' ', before)} and are {string.Join(' ', Shader.GlobalKeywords)}");
            }
            RenderEvents.EndCamera -= Note;

            void Note(RenderContext context, Camera camera)
            {
                // Other cameras run passes of their own, which would blur what the grade does to
                // the village.
                if (ReferenceEquals(camera, Camera.Main))
                    drawn.UnionWith(ZScriptableRenderer.Instance!.RendererPasses.Where(pass => pass.isConfigureSuccess).Select(pass => pass.GetType()));
            }
        });
        Assert.True(wrong.Count == 0 && errors.Length == 0, string.Join('\n', [.. wrong, .. errors]));
    }
}
