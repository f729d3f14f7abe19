namespace VeltEngine.Camrig;

/// <summary>Finds what lies in the middle of the picture.</summary>
public sealed class Camrig3rdPersonAim : CamrigExtension
{
    public int CollideAgainst = -1;
    public string IgnoreTag = "";
    public float AimDistance = 200;

    /// <summary>The first hit, or a point far ahead.</summary>
    public Vector3 AimTarget { get; private set; }

    protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != RigStage.Finalize)
            return;
        var (from, ahead) = (state.FinalPosition, state.FinalOrientation * Vector3.Forward);
        AimTarget = CamrigPhysics.Raycast is { } cast && cast(from, ahead, AimDistance, CollideAgainst, IgnoreTag, out var hit) ? hit.Point : from + ahead * AimDistance;
    }
}
