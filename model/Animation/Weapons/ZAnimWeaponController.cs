using Orvex.Util;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What moves on the two weapons of a body: bowstrings, hinges, blades that unfold. Many weapons have none of it.</summary>
sealed class ZAnimWeaponController
{
    const int Main = 0, Sub = 1;

    /// <summary>By level of detail: poses are made every so many frames.</summary>
    static readonly int[] DIFF_FRAME_COUNTS = [0, 0, 0, 2, 5, 0];

    readonly ZAnimController?[] weapons = new ZAnimController?[2];
    AnimatorCullingMode cullingMode_ = AnimatorCullingMode.AlwaysAnimate;
    float speed_ = 1;

    public float Speed
    {
        get => speed_;
        set
        {
            speed_ = value;
            for (var hand = Main; hand <= Sub; hand++)
                Weapon(hand)?.Speed = value;
        }
    }

    public AnimatorCullingMode CullingMode
    {
        get => cullingMode_;
        set
        {
            cullingMode_ = value;
            for (var hand = Main; hand <= Sub; hand++)
                Weapon(hand)?.CullingMode = value;
        }
    }

    public void Init(Scenode? main, Scenode? sub, EModelLod lod)
    {
        for (var hand = Main; hand <= Sub; hand++)
        {
            weapons[hand] = (hand == Main ? main : sub) is { } held && held ? held.GetComponent<ZAnimController>() : null;
            if (Weapon(hand) is not { } weapon)
                continue;
            weapon.Enabled = true;
            weapon.PauseGraph = false;
            weapon.Speed = speed_;
            weapon.CullingMode = lod == EModelLod.EUi ? AnimatorCullingMode.AlwaysAnimate : cullingMode_;
            weapon.AnimPlayer.Animator.ApplyRootMotion = false;
        }
        SetDiffFrameCount(lod, false);
    }

    public void Clear()
    {
        for (var hand = Main; hand <= Sub; hand++)
        {
            Weapon(hand)?.Enabled = false;
            weapons[hand] = null;
        }
    }

    /// <param name="isClose">seen at its best, as in cutscenes</param>
    public void SetDiffFrameCount(EModelLod lod, bool isClose)
    {
        for (var hand = Main; hand <= Sub; hand++)
            Weapon(hand)?.SetDiffUpdateFrameCount(isClose ? 0 : DIFF_FRAME_COUNTS[(int)lod]);
    }

    /// <param name="isLate">the clips have begun already: they go on where they would be by now</param>
    public void Play(AnimWeaponData data, bool isLate)
    {
        if (data.AnimWeaponType != EAnimWeaponType.ESub)
            Play(Main, data.MainWeaponData, isLate);
        if (data.AnimWeaponType != EAnimWeaponType.EMain)
            Play(Sub, data.SubWeaponData, isLate);
    }

    void Play(int hand, AnimObjData? data, bool isLate)
    {
        if (data is { clipName.Length: > 0 } && Weapon(hand) is { Enabled: true } weapon)
            weapon.PlayManualClip(data.clipName, EAnimLayer.BaseLayer, data.fadeDuration, isLate ? -1 : data.normalizedTime, isLate ? (float)(ZTimeUtils.FrameTime - data.startTime) : 0);
    }

    /// <summary>Null for one that does not move, or is gone.</summary>
    ZAnimController? Weapon(int hand) => weapons[hand] is { } weapon && weapon ? weapon : null;
}
