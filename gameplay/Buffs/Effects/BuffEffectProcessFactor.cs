/*
 * Chooses the process class for a kind of effect and rents an object of it from the pool. BuffComp
 * calls this when a buff first brings a kind, keeps the answer, null included, and then passes it
 * the data. When the buff ends, the process goes back through its own Recycle.
 */
using DAraz;
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// A new kind needs an arm in the switch, and a class whose Recycle returns it to the same pool
/// that the arm rents from.
/// </summary>
static class BuffEffectProcessFactor
{
    /// <returns>null for a kind that does nothing here</returns>
    public static BuffEffectProcess? GetBuffEffectProcess(EBuffEffectLogicPbType effectType)
    {
        // The object comes without a buff: it learns its component and uuid only in Process, and
        // stops nothing if recycled before that.
        BuffEffectProcess? process = effectType switch
        {
            EBuffEffectLogicPbType.PlayEffect => ZObjectPool<PlayBaseEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.Gravity => ZObjectPool<GravityProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.ParabolaEffect => ZObjectPool<DelayHitEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.Linking => ZObjectPool<LineRendererProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.ConfusionEffect => ZObjectPool<ConfusionEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.TeleportBelt => ZObjectPool<TeleportBeltProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectRainbow => ZObjectPool<RainbowEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectAttrHUD => ZObjectPool<BuffHudEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectStop => ZObjectPool<StopBaseEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectProgress => ZObjectPool<BuffEffectEntityProgress>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectEnergyDisplay => ZObjectPool<BuffEnergyDisplayEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectStopAll => ZObjectPool<StopAllBaseEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.BuffEffectLayerChange => ZObjectPool<BuffLayerChangeEffectProcess>.Shared.Rent(),
            EBuffEffectLogicPbType.Tension => ZObjectPool<TensionProcess>.Shared.Rent(),
            _ => null,
        };
        // An unknown kind is logged but does not throw, so the buff's other effects still run.
        if (process == null)
            ZDebug.LogError("[GetBuffEffectProcess] effect Type {0} not find process class !", effectType);
        return process;
    }
}
