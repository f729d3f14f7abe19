using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Moves a face, whatever draws it: expressions for its regions over how it is by itself, and sliders on top.</summary>
public interface IAnimHeadController
{
    bool Enabled { get; set; }
    float Speed { get; set; }
    AnimatorCullingMode CullingMode { get; set; }

    /// <summary>Called when an expression has lasted as long as it should.</summary>
    Action? PlayManualClipEnd { get; set; }

    /// <summary>Lets the face move, and stops it again when the change is over: then its last pose stays.</summary>
    void StartPauseGraph(bool autoPause);

    /// <summary>After the face got other bones.</summary>
    void Rebind();

    /// <param name="clip">how open eyes look</param>
    void SetEyeTransitions(string? clip, bool playCurrent);

    /// <summary>All expressions end.</summary>
    void PlayBase(float fadeDuration);

    /// <param name="clips">by region; regions without one go back to how the face is by itself</param>
    /// <param name="lastInterval">seconds that they last</param>
    void PlayManualClips(IReadOnlyList<string>? clips, IReadOnlyList<float>? weights, float fadeDuration, float lastInterval, bool stayLastFrame);

    /// <param name="clip">empty for the one that the region had last</param>
    void PlayManualClip(string? clip, int region, float weight, float fadeDuration, float lastInterval, bool stayLastFrame);

    void PlayAdj(IReadOnlyDictionary<EAnimHeadLayerAdj, Vector2>? values);
    void PlayDfm(IReadOnlyDictionary<EAnimHeadLayerDfm, Vector2>? values);
    void PlayAdj(EAnimHeadLayerAdj layer, Vector2 value);
    void PlayDfm(EAnimHeadLayerDfm layer, Vector2 value);
}
