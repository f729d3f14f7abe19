namespace Orvex.ZGame;

// Which bodies belong to an entity, and how they are drawn.
partial class ZEntityHelper
{
    const int Effects = 1 << 3, Hud = 1 << 4;

    /// <summary>By the bits of the flags that choose parts of the body.</summary>
    static readonly (int Flag, EModelRenderMask Parts)[] alphaParts =
    [
        (1 << 0, ~(EModelRenderMask.WeaponR | EModelRenderMask.WeaponL | EModelRenderMask.Free)),
        (1 << 1, EModelRenderMask.WeaponR),
        (1 << 2, EModelRenderMask.WeaponL),
        (1 << 5, EModelRenderMask.HeadWear),
        (1 << 6, EModelRenderMask.Free),
    ];

    static readonly List<ZModel> modelBelongFlagsList_ = new(3);

    /// <param name="flag">which parts of the body, and whether its effects and what is shown above it, too</param>
    public static void SetEntityAlpha(ZEntity entity, int flag, float alpha, EModelAlphaSourceType sourceType)
    {
        ZModelHelper.SetAlpha(entity.Model, (EModelRenderMask)GetRenderTypeByFlag(flag), alpha, sourceType, false);
        if ((flag & Effects) != 0)
            entity.SetAttr(EAttrModelType.EModelEffectAlpha, alpha);
        if ((flag & Hud) != 0 && alpha is 0 or 1)
            HudUtility.SetHudInVisible(entity.Model, EHudVisibleSource.EDisappear, alpha == 0);
    }

    /// <summary>Lets the camera see through an entity that is in its way.</summary>
    public static void SetEntityCameraAlpha(ZEntity entity, float alpha) => entity.SetAttr(EAttrModelType.ECameraAlpha, alpha);

    public static uint GetRenderTypeByFlag(int flag)
    {
        var mask = default(EModelRenderMask);
        foreach (var (bit, parts) in alphaParts)
            if ((flag & bit) != 0)
                mask |= parts;
        return (uint)mask;
    }

    /// <summary>Draws a summoned entity on the layer of its first summoner; false if it has none.</summary>
    public static bool TrySetLayerBySummon(ZEntity host)
    {
        if (host.TopSummoner is not { } summoner)
            return false;
        if (summoner.Model is { } model)
            host.Model?.SetAttrGoLayer(model.GetAttrGoLayer());
        return true;
    }

    /// <summary>The first body that the flags name, in the order self, resonance, ride, plant.</summary>
    public static ZModel? GetSingleModelByBelongType(ZEntity host, EModelBelongFlags belongFlags)
    {
        var models = ZModelManager.Instance;
        if ((belongFlags & EModelBelongFlags.ESelf) != 0 && host.Model != null)
            return host.Model;
        if ((belongFlags & EModelBelongFlags.EResonanceModel) != 0 && models.TryGetSummonModel(host, ESummonModelType.EResonance, out var resonance))
            return resonance;
        if ((belongFlags & EModelBelongFlags.ERideModel) != 0)
            return host.GetRideModel();
        return (belongFlags & EModelBelongFlags.EPlantModel) != 0 && models.TryGetSummonModel(host, ESummonModelType.EPlant, out var plant) ? plant : null;
    }

    /// <summary>All bodies that the flags name. The list is valid until the next call.</summary>
    public static List<ZModel> GetModeListByBelongFlags(ZEntity host, EModelBelongFlags belongFlags)
    {
        var models = ZModelManager.Instance;
        modelBelongFlagsList_.Clear();
        if ((belongFlags & EModelBelongFlags.ESelf) != 0)
            Add(host.Model);
        if ((belongFlags & EModelBelongFlags.EResonanceModel) != 0 && models.TryGetSummonModel(host, ESummonModelType.EResonance, out var resonance))
            Add(resonance);
        if ((belongFlags & EModelBelongFlags.ERideModel) != 0)
            Add(host.GetRideModel() ?? (models.TryGetDelayReturnModel(host, ESummonModelType.ERide, out var leaving) ? leaving : null));
        if ((belongFlags & EModelBelongFlags.EPlantModel) != 0 && models.TryGetSummonModel(host, ESummonModelType.EPlant, out var plant))
            Add(plant);
        return modelBelongFlagsList_;

        static void Add(ZModel? model)
        {
            if (model != null)
                modelBelongFlagsList_.Add(model);
        }
    }
}
