using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A trail behind whoever moves fast enough.</summary>
public sealed class ZCharacterGhostShowInfo : ZMaterialShowInfo<ZCharacterGhostShowInfo>
{
    /// <summary>Frames that the limits count in, whatever the real ones are.</summary>
    const float FramesPerSecond = 30;

    Vector3 preFramePosition;

    protected override void OnShow() => preFramePosition = Host!.GetAttrGoPosition();

    protected override void OnUpdate(float deltaTime)
    {
        var now = Host!.GetAttrGoPosition();
        var way = deltaTime > 0 ? (preFramePosition - now) / (deltaTime * FramesPerSecond) : default;
        preFramePosition = now;
        Set(new() { GhostDirValue = way, GhostColor = Look.ghostColor, Intensity = way.Length * Look.ghostStrength < Look.ghostThreshold ? 0 : Look.ghostStrength, ActiveGhost = true });
    }

    protected override void OnStop() => Set(new() { GhostColor = Color.White, Intensity = 1 });

    public override void OnRecycle()
    {
        base.OnRecycle();
        preFramePosition = default;
    }

    void Set(in ModelCharacterGhostData ghost) => Host!.SetAttr(EAttrModelType.EModelCharacterGhost, ghost, true);
}
