/*
 * Gives the animator a look-at point and its weights in the IK callback of layer 0. LookAt goes
 * before LookAtPosition when both are set. Enabling switches ApplyIK on, and disabling forgets the
 * target.
 */
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>Turns head and body of a human to an object, or to a point where there is none.</summary>
public sealed class ZAnimLookAt : VeltBehaviour, IAnimatorIK
{
    Animator ator_ = null!;

    public Vector3 LookAtPosition { get; set; }
    public Transform? LookAt { get; set; }
    public float LookAtWeight { get; set; } = 1;
    public float LookAtBodyWeight { get; set; } = 0.3f;
    public float LookAtHeadWeight { get; set; } = 0.6f;
    public float LookAtEyesWeight { get; set; } = 1;
    public float LookAtClampWeight { get; set; } = 0.5f;

    public void ResetLookAt() => (LookAt, LookAtPosition) = (null, default);

    public void OnAnimatorIK(int layerIndex)
    {
        var isObject = LookAt is { } target && target;
        // Zero means that no point is set; to look at the origin itself, LookAt has to be used.
        if (layerIndex != 0 || !isObject && LookAtPosition == Vector3.Zero)
            return;
        ator_.SetLookAtPosition(isObject ? LookAt!.Position : LookAtPosition);
        ator_.SetLookAtWeight(LookAtWeight, LookAtBodyWeight, LookAtHeadWeight, LookAtEyesWeight, LookAtClampWeight);
    }

    protected override void Awake() => ator_ = GetComponent<Animator>()!;

    protected override void OnEnable() => GetComponent<AnimPlayer>()![0].ApplyIK = true;

    protected override void OnDisable()
    {
        // ZAnimIK depends on the same flag, so it stays on while that component is enabled.
        if (GetComponent<AnimPlayer>() is { } player)
            player[0].ApplyIK = GetComponent<ZAnimIK>() is { Enabled: true };
        ResetLookAt();
    }
}
