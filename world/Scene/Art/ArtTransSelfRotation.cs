using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Turns a thing without end, and lets it bob: boats, lanterns, wheels.</summary>
public sealed class ArtTransSelfRotation : VeltBehaviour
{
    const float FramesPerSecond = 60;

    /// <summary>Degrees in a sixtieth of a second.</summary>
    public Vector3 rotateAngleSpeed = Vector3.Up;
    /// <summary>About its own axes, else about those of the world.</summary>
    public bool isSelf = true;
    public bool isMoveOpen;
    /// <summary>The way from its place, over a round from 0 to 1.</summary>
    public KeyframeCurve posxCurve = Still(), posyCurve = Still(), poszCurve = Still();
    /// <summary>Seconds of a round.</summary>
    public float loopTime = 1;
    public Vector3 originPos;

    int cull, invisible;
    float time;
    bool moved;

    protected override void Awake()
    {
        (cull, invisible) = (LayerMask.NameToLayer("Cull"), LayerMask.NameToLayer("Invisible"));
        moved = isMoveOpen;
    }

    protected override void Update()
    {
        if (Scenode.Layer == cull || Scenode.Layer == invisible)
            return;
        if (rotateAngleSpeed != default)
            Turn(rotateAngleSpeed * (Time.DeltaTime * FramesPerSecond));
        if (isMoveOpen != moved)
        {
            if (isMoveOpen)
                originPos = Transform.LocalPosition;
            else
                Transform.LocalPosition = originPos;
            moved = isMoveOpen;
        }
        if (!isMoveOpen || loopTime <= 0)
            return;
        time = Mathf.Repeat(time + Time.DeltaTime, loopTime);
        var share = time / loopTime;
        Transform.LocalPosition = originPos + new Vector3(posxCurve.Evaluate(share), posyCurve.Evaluate(share), poszCurve.Evaluate(share));
    }

    void Turn(Vector3 angles)
    {
        var turn = Quaternion.Euler(angles.X, angles.Y, angles.Z);
        Transform.Rotation = isSelf ? Transform.Rotation * turn : turn * Transform.Rotation;
    }

    static KeyframeCurve Still() => new(new Keyframe(), new Keyframe { Time = 1 });
}
