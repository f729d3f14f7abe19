/*
 * Renders a person under changed light and compares the sums of red and blue over the whole
 * picture. Each test takes a picture before, during and after the change, so it also shows that
 * the light goes back to what it was.
 */
using Halvor.Rendering;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Bodies;

/// <summary>
/// Classes of one xunit collection do not run side by side, which matters because the shader
/// globals and the active render texture are shared.
/// </summary>
[Collection(nameof(Yard))]
public class StageLightTests
{
    const int Woman = 2;

    [Fact]
    public void People_take_the_light_that_the_camera_wants() => BodyStage.Run(stage =>
    {
        // The pose is held at time 0, so that the pictures differ by light and not by movement.
        stage.Hold(stage.Add(Woman, new(0, 0, 3)), "skeleton/idle", 0);
        var (red, blue) = Colours(stage);
        Shader.SetGlobalVector(Shader.PropertyId("_GloabCameraLightParm"), new Vector4(0, 0, 1, 1));
        Shader.SetGlobalVector(Shader.PropertyId("_UELightColor"), new Vector4(2, 0, 0));
        Shader.SetGlobalVector(Shader.PropertyId("_UESkylightColor"), new Vector4(0.5f, 0, 0));
        Shader.SetGlobalFloat(Shader.PropertyId("_CameraLight2World"), 1);
        Shader.SetGlobalVector(Shader.PropertyId("_CreatureMainLightParam1"), new Vector4(0, 1, 1, 0));
        var (redder, lessBlue) = Colours(stage);
        // Clearing this one parameter has to be enough: the other globals keep their values, yet
        // red must return to within 0.1 percent.
        Shader.SetGlobalVector(Shader.PropertyId("_CreatureMainLightParam1"), default);
        Assert.True(redder > red && lessBlue < blue, $"red {red} to {redder}, blue {blue} to {lessBlue}");
        var (after, _) = Colours(stage);
        Assert.InRange(after, red * 0.999, red * 1.001);
    });

    [Fact]
    public void Timelines_tint_the_light_on_people() => BodyStage.Run(stage =>
    {
        stage.Hold(stage.Add(Woman, new(0, 0, 3)), "skeleton/idle", 0);
        var (red, blue) = Colours(stage);
        CreatureGlobalIllumination.SetCreatureLightColor(new(1, 0.5f, 0.2f));
        var (tinted, lessBlue) = Colours(stage);
        CreatureGlobalIllumination.InitCreatureLightColor();
        Assert.InRange(tinted, red * 0.99, red * 1.01);
        Assert.True(lessBlue < blue * 0.99, $"blue {blue} to {lessBlue}");
        Assert.InRange(Colours(stage).Blue, blue * 0.999, blue * 1.001);
    });

    static (int Red, int Blue) Colours(BodyStage stage)
    {
        stage.Step();
        // ReadPixels is given no source, so the picture has to be the active texture first.
        var picture = RenderTexture.Active = stage.Look();
        var copy = new Texture2D(picture.Width, picture.Height, TextureFormat.RGBA32, mips: false);
        copy.ReadPixels(new Rect(0, 0, picture.Width, picture.Height), 0, 0);
        var (red, blue) = (0, 0);
        foreach (var pixel in copy.GetPixels<Color32>())
            (red, blue) = (red + pixel.R, blue + pixel.B);
        return (red, blue);
    }
}
