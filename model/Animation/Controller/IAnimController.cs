using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Plays states and clips on the layers of a body, whatever draws it. Times to start from are shares of the length, negative to go on
/// where it is; offsets are seconds that have passed since it should have begun; negative fades leave the time to the body.
/// </summary>
public interface IAnimController
{
    long ModelUuid { get; set; }

    /// <summary>Seconds of a fade that nobody says anything about.</summary>
    float DefaultFade { get; set; }
    float Speed { get; set; }
    ZControllerState ControllerState { get; }
    bool Enabled { get; set; }

    /// <summary>The feet take the body forward.</summary>
    bool IsStepping { get; }

    /// <summary>How fast the body's clip plays just now.</summary>
    float ClipSpeed { get; }

    void SetAnimShortName(ZAnimShortName? animShortName);

    /// <summary>Has the clips behind the first one ready when their turn comes.</summary>
    VeltTask PreloadClipList(EAnimLayer layer, ZList<string> clipNames);
    void ClearClipList(EAnimLayer layer);

    /// <param name="fadeConfig">later ones are asked first</param>
    void SetFadeConfig(IAnimConfig?[]? fadeConfig);

    /// <returns>whether the body is in the state that was the default until now</returns>
    bool SetDefaultState(EAnimBase state);

    /// <param name="isBlendable">the arms may do something else meanwhile</param>
    /// <param name="stayLastFrame">holds its end</param>
    /// <param name="maskIndex">which part of the body; -1 for that of the layer</param>
    /// <param name="frozenRecovery">goes on where it was</param>
    void PlayManualClip(string clipName, EAnimLayer layer = EAnimLayer.BaseLayer, float fadeDuration = 0.2f, float normalizedTime = -1, float timeOffset = 0,
        bool isBlendable = false, bool stayLastFrame = false, int maskIndex = -1, float layerWeight = 1, bool frozenRecovery = false);

    void PlayBaseClipsSeq(ZList<string>? clipNames, float fadeDuration = 0.2f, ZList<float>? normalizedTimes = null, float timeOffset = 0,
        ZList<bool>? isBlendables = null, bool lastStayLastFrame = false, bool frozenRecovery = false);

    void PlayUpperClipsSeq(ZList<string>? clipNames, float fadeDuration = 0.2f, ZList<float>? normalizedTimes = null, float timeOffset = 0, bool lastStayLastFrame = false, bool frozenRecovery = false);

    void PlayBaseState(EAnimBase baseState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1, float fadeDuration = -1, bool stayLastFrame = false, bool frozenRecovery = false);

    void PlayBaseStateSeq(ZList<EAnimBase>? states, ZList<float>? normalizedTimes = null, ZList<Vector2>? sparams = null, float timeOffset = -1, bool lastStayLastFrame = false, bool frozenRecovery = false);

    void PlayUpperState(EAnimUpper upperState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1, float fadeDuration = -1, bool stayLastFrame = false, bool frozenRecovery = false);

    void PlayUpperStateSeq(ZList<EAnimUpper>? states, ZList<float>? normalizedTimes = null, ZList<Vector2>? sparams = null, float timeOffset = -1, bool lastStayLastFrame = false, bool frozenRecovery = false);

    void PlayAdditiveState(EAnimAddi addiState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1);

    bool Has(EAnimBase state);

    /// <summary>The body goes back to how it is without clips.</summary>
    void StopAllAnim();

    /// <param name="persistTime">seconds at which all layers stand still, 999 for their ends; -1 lets them go on</param>
    void SetPersistTime(float persistTime);

    void RegOnStateChanged(ZControllerStateCallback callback);
    void UnregOnStateChanged(ZControllerStateCallback callback);
    void ChangeAnimOverrideData(ZList<AnimOverrideData>? list);

    /// <summary>Plays clips instead of states; an empty name gives the state back.</summary>
    void ChangeOverrideBaseState(ZList<string> clipNames, ZList<EAnimBase> animBases, float fadeDuration);
}
