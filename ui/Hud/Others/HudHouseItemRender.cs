using Orvex.ZGame.Home;

namespace Orvex.Hud;

/// <summary>Markers over what grows at home.</summary>
public sealed class HudHouseItemRender() : HudRender<HudHouseItemRender, HudHouseItem>(EHudClass.ETitle)
{
    /// <param name="value">seconds that have passed of the state's time</param>
    public void AddHouseItem(long entityId, HudLayoutGroups groups, Func<Vector3> getPos, EFarmlandHudState state, float value, float maxValue)
    {
        var marker = Get(entityId);
        if (marker == null)
        {
            marker = Add<HudHouseItem>(entityId, getPos);
            marker.Init(groups);
        }
        marker.SetHouseItem(state, value, maxValue);
    }

    public void ReleaseHouseItem(long entityId) => Release(entityId);
}
