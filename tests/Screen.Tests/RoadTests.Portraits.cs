/*
 * Takes the player's portrait at a low and a high quality grade and checks that its surroundings
 * are transparent and that both look alike. In each round a clone of the player's model is loaded,
 * photographed and given back, and the picture is then fetched by the id the screenshot returned.
 * The first picture is the standard for both rounds.
 */
using DAraz;
using Engine.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.Utility.Native;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    /// <summary>Better grades draw the world small and enlarge it; portraits are none of its business.</summary>
    [Fact]
    public void A_portrait_is_clear_round_the_head_and_the_same_at_all_grades()
    {
        using var world = new LocalWorld { Frame = 0.1f, IsBlind = true };
        var player = world.SignIn("ann");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.PlayerEnt?.Model is { Loaded: true });
        Texture2D? first = null;
        foreach (var grade in (EQualityGrade[])[EQualityGrade.ELow, EQualityGrade.EHigh])
        {
            QualityGradeSetting.QualityGrade = grade;
            // A scale below 1 makes the world smaller than the screen; a portrait that followed it
            // would come out different from the first.
            if (grade != EQualityGrade.ELow)
                ZRenderPipeline.asset!.renderScale = 0.667f;
            var model = ZModelManager.Instance.CloneModelByLua(ZEntityMgr.Instance.PlayerEnt!.Model!)!;
            world.StepUntil(() => model.Loaded);
            // The screenshot needs a world that is drawn, so blindness is lifted just for as long
            // as it takes.
            world.IsBlind = false;
            var id = world.Await(ZModel2RT.Instance.ScreenshotForModel(model, RTRenderMode.Half, ZCancelSource.NeverCancelToken, false));
            world.IsBlind = true;
            ZModelManager.Instance.RecycleModel(model);
            var picture = (Texture2D)NativeTextureManager.Instance.Get(id)!.MainTexture!;
            // The last pixel is the top right corner and the one a width from the end the top
            // left. The third is in the middle, a quarter of the way up: at 100 by 200 it is 50 *
            // 100 + 50 = 5050.
            var pixels = picture.GetPixels<Color32>();
            // Nothing above the shoulders but the head; the lowest row comes first.
            Assert.Equal((0, 0, 255), (pixels[^1].A, pixels[^picture.Width].A, pixels[picture.Width * (picture.Height / 4) + picture.Width / 2].A));
            // The copy has pixels of its own, so the standard does not depend on what becomes of
            // the texture it came from.
            first ??= Copy(picture);
            Assert.InRange(StoredPicture.Difference(StoredPicture.Shrink(first), StoredPicture.Shrink(picture), tolerance: 16), 0, 0.02);
        }
        // A model left in the list would show that a finished screenshot was not cleared away.
        Assert.Empty(ZModelSnapshotRenderPass.Instance!.ModelInfoList);

        static Texture2D Copy(Texture2D from)
        {
            var copy = new Texture2D(from.Width, from.Height, from.Format);
            from.GetPixels<Color32>().CopyTo(copy.GetPixels<Color32>());
            return copy;
        }
    }
}
