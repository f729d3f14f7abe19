using VeltEngine;

namespace Orvex.Utility;

/// <summary>Tells the scene in which characters are made that the player jerked the phone sideways.</summary>
public sealed class ZCreateCharGryo : VeltBehaviour
{
    /// <summary>The least jerk that counts, in units of gravity.</summary>
    public float AccelerationTrigger = 0.5f;

    float checkTime_;
    float checkInterval_ = 2;
    bool init_;

    /// <summary>Takes whether it went to the left, and how hard.</summary>
    public Action<bool, float>? ShakeCallback { get; set; }

    public void InitCameraInfo(float maxRotX, float maxRotY, Action<bool, float>? shakeAction)
    {
        if (Application.Platform is PlatformKind.WindowsEditor or PlatformKind.MacEditor)
            return;
        ShakeCallback = shakeAction;
        init_ = true;
    }

    /// <summary>Seconds that have to pass between two reports.</summary>
    public void SetCheckInterval(float interval) => checkInterval_ = interval;

    protected override void Update() => Check(Input.Acceleration.X, Time.DeltaTime);

    internal void Check(float sideways, float deltaTime)
    {
        if (!init_)
            return;
        checkTime_ += deltaTime;
        if (checkTime_ < checkInterval_ || !(MathF.Abs(sideways) >= AccelerationTrigger))
            return;
        ShakeCallback?.Invoke(sideways < 0, MathF.Abs(sideways));
        checkTime_ = 0;
    }
}
