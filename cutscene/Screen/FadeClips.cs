/*
 * Fades the screen through an image that covers it. FadeTrack loads the curtain and binds its
 * image to the track; each FadeBehaviour fetches that image when its clip begins, colours it every
 * frame and hides it when the clip pauses. The binding must therefore be there before a clip
 * plays, or an error is logged and nothing is drawn.
 */
using DAraz;
using Magic;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Timeline;
using VeltEngine.UI;

namespace Cutscene;

// Clips that draw a curtain over the screen.

public sealed class FadeTrack : TrackAssetEx<FadeBehaviour>, IAsyncBindable
{
    const string Curtain = "cutscene_fade_curtain";

    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (await handler.AsyncLoadUI(Curtain, cancelSource.CreateToken(), EUiLayer.UILayerTop) is not { } curtain)
            return;
        curtain.SetActive(false);
        // The curtain has just been switched off, so the search has to include inactive objects.
        handler.director!.SetBinding(this, curtain.GetComponentInChildren<Image>(true));
    }

    public void UnBind() { }
}

public sealed class Fade : PlayableAssetEx<FadeBehaviour>
{
    /// <summary>
    /// Other types, and a clip without behaviour, keep their name.
    /// </summary>
    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = behaviour?.Data.Type switch
    {
        EFadeType.BlackFadeIn => "黑色淡入",
        EFadeType.BlackFadeOut => "黑色淡出",
        EFadeType.WhiteFadeIn => "白色淡入",
        EFadeType.WhiteFadeOut => "白色淡出",
        _ => clip.DisplayName,
    };
}

[Serializable]
public sealed class FadeBehaviour : PlayableBehaviourEx
{
    /// <summary>Nothing on the screen is quite black.</summary>
    const float Black = 0.03f;

    public FadeData Data = new();

    /// <summary>How much of a curtain that stays is there.</summary>
    public float Transparency;

    Image? curtain;

    protected override void OnPlayableCreateCallback(Playable p) => curtain = null;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        curtain = director!.GetBinding(track!) as Image;
        if (curtain is not { } image || !image)
            ZDebug.LogError("Cutscene Error: 淡入淡出组件未绑定");
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (curtain is not { } image || !image)
            return;
        Root(image).SetActive(true);
        // Fading in, 0.5 of 2 seconds gives 1 - 0.25 = 0.75. Fading out over 3 seconds with
        // OutTime 1, the curtain is half there at 1 and stays full from 2 on. The comparison keeps
        // the divisor above zero.
        var alpha = Data.Type switch
        {
            EFadeType.BlackFadeIn or EFadeType.WhiteFadeIn => 1 - Mathf.Clamp01((float)(CurTime / MaxTime)),
            EFadeType.BlackFadeOut or EFadeType.WhiteFadeOut => MaxTime > Data.OutTime ? Mathf.Clamp01((float)(CurTime / (MaxTime - Data.OutTime))) : 0,
            _ => Transparency,
        };
        var tone = Data.Type is EFadeType.WhiteFadeIn or EFadeType.WhiteFadeOut or EFadeType.WhiteCurtain ? 1 : Black;
        image.color = new(tone, tone, tone, alpha);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (curtain is { } image && image)
            Root(image).SetActive(false);
        curtain = null;
    }

    /// <summary>
    /// The image's parent is switched, or the image itself if it has none.
    /// </summary>
    static Scenode Root(Image image) => image.Transform.Parent is { } parent ? parent.Scenode : image.Scenode;
}
