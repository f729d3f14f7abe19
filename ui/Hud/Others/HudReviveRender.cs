namespace Orvex.Hud;

/// <summary>Markers over those who lie on the ground.</summary>
public sealed class HudReviveRender() : HudRender<HudReviveRender, HudRevive>(EHudClass.ERevive)
{
    /// <param name="deadTime">of the server, in milliseconds</param>
    /// <param name="totalTime">seconds until others may help</param>
    /// <param name="reviveProgress">below 0 when nobody helps yet</param>
    /// <param name="isWait">nobody may help for now</param>
    public void AddRevive(long reviveId, long deadTime, float totalTime, float reviveProgress, bool isWait, HudLayoutGroups groups, Func<Vector3> getPos)
    {
        var marker = Get(reviveId);
        if (marker == null)
        {
            marker = Add<HudRevive>(reviveId, getPos);
            marker.Init(groups);
        }
        marker.ShowRevive(deadTime, totalTime, reviveProgress, isWait);
    }

    public HudRevive? GetRevive(long reviveId) => Get(reviveId);

    public void ReleaseRevive(long reviveId) => Release(reviveId);
}
