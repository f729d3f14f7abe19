/*
 * Drives the coloured rim of the shared vignette. Init must run first to fetch the vignette;
 * without it the public methods return without effect. Both effects start through Show, which sets
 * colour and range and then begins either Fade or Pulse as the repeated step.
 */
namespace Halvor.Rendering;

/// <summary>Turns the sides of the picture red when the player is badly hurt.</summary>
public sealed class FarshoreEnvPostCom : FarshoreEnvComponent
{
    const float LeftRange = -0.03f, RightRange = -0.93f, FadeSpeed = 3, PulseSpeed = 5, Gone = 0.01f, Reached = 0.0001f;

    public Color hitColor1 = new(2.46f, 0, 0), hitColorUp = new(2.46f, 0, 0), hitColorDown = new(1.2f, 0, 0, 0.5f);
    ZVignetteVolume? vignette_;
    bool isUp_;

    public override void Init()
    {
        if (envMgr_ is null)
        {
            ZDebug.LogError("missing envMgr.");
            return;
        }
        vignette_ = envMgr_.GetVignetteCom();
        // Lands share it, and the last one may have been left badly hurt.
        vignette_?.screenRimColor.Value = default;
    }

    /// <summary>Once, fading out.</summary>
    public void SetLowBloodVolumeWeather() => Show(hitColor1, Fade);

    /// <summary>Again and again until it is cleared.</summary>
    public void SetUpdateLowBloodVolumeWeather()
    {
        // Show starts the rim at hitColorUp, so the first target has to be hitColorDown.
        isUp_ = false;
        Show(hitColorUp, Pulse);
    }

    public void ClearUpdateLowBloodVolumeWeather()
    {
        if (vignette_ is null)
            return;
        isUp_ = false;
        vignette_.screenRimColor.Value = default;
        End(Pulse);
    }

    void Show(Color color, Action step)
    {
        if (vignette_ is null)
            return;
        vignette_.screenRimColor.Value = color;
        (vignette_.leftScreenRimRange.Value, vignette_.rightScreenRimRange.Value) = (LeftRange, RightRange);
        // Both steps are ended before one begins, so that Fade and Pulse never write the same
        // colour in turn.
        End(Fade);
        End(Pulse);
        Begin(step);
    }

    /// <summary>
    /// Show has checked the vignette before this step can begin, hence no null test here or in
    /// Pulse.
    /// </summary>
    void Fade()
    {
        var rim = vignette_!.screenRimColor;
        if (rim.Value.R < Gone)
            End(Fade);
        // Lerp only nears zero, so below 0.01 of red the rim is set to exactly nothing and the
        // step ends. In a frame of 0.02 seconds it loses 6 percent, taking red from 2.46 to about
        // 2.31.
        rim.Value = rim.Value.R < Gone ? default : Color.Lerp(rim.Value, default, Time.DeltaTime * FadeSpeed);
    }

    void Pulse()
    {
        var rim = vignette_!.screenRimColor;
        var target = isUp_ ? hitColorUp : hitColorDown;
        rim.Value = Color.Lerp(rim.Value, target, Time.DeltaTime * PulseSpeed);
        // Only alpha is compared, so hitColorUp and hitColorDown must differ in it. With equal
        // alphas the direction would turn at every step and the red would barely move.
        if (MathF.Abs(rim.Value.A - target.A) < Reached)
            isUp_ = !isUp_;
    }
}
