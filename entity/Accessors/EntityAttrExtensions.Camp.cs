using DAraz;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

public static partial class EntityAttrExtensions
{
    public static void SetAttrScale(this ZEntity entity, float scale, WriteNotify notify)
    {
        if (!float.IsFinite(scale))
        {
            ZDebug.LogError("[SetAttrScale] Invalid Float:{0}", scale);
            scale = 1;
        }
        if (Mathf.Approximately(entity.GetAttrScale(), scale))
            return;
        using var writer = entity.PureComponents.Write<AttrScaleComponent>(notify);
        writer.Value.Scale = scale;
    }

    public static void SetCampId(this ZPureEntity? entity, int campId, WriteNotify notify)
    {
        if (entity == null)
            return;
        using var writer = entity.PureComponents.Write<CampComponent>(notify);
        writer.Value.CampId = campId;
    }
}
