/*
 * Writes the energy figures held locally for an entity and works out its revive progress. Both
 * setters share one path: they leave things alone for an entity without the component or for a
 * value that is nearly the held one, and otherwise store it and raise a Lua event. The event
 * carries the entity's Uuid and no amount.
 */
using VeltEngine;

namespace Orvex.ZGame;

// What the local player's own bookkeeping says.
public static partial class EntityAttrExtensions
{
    public static void SetLocalAttrOriginEnergy(this ZEntity entity, float value)
    {
        if (!entity.PureComponents.Has<LocalAttrOriginEnergyComponent>())
            return;
        using var writer = entity.PureComponents.Write<LocalAttrOriginEnergyComponent>();
        if (Mathf.Approximately(writer.Value.Energy, value))
            return;
        writer.Value.Energy = value;
        // Dispatched after the store but before the writer is disposed at the end of the method.
        CallLuaBridge.DispatchEvent("OriginEnergyChanged", entity.Uuid);
    }

    public static void SetLocalAttrMaxOriginEnergy(this ZEntity entity, float value)
    {
        if (!entity.PureComponents.Has<LocalAttrOriginEnergyComponent>())
            return;
        using var writer = entity.PureComponents.Write<LocalAttrOriginEnergyComponent>();
        if (Mathf.Approximately(writer.Value.MaxEnergy, value))
            return;
        writer.Value.MaxEnergy = value;
        CallLuaBridge.DispatchEvent("MaxOriginEnergyChanged", entity.Uuid);
    }

    /// <summary>How far a revival is, as a share of the whole.</summary>
    public static float GetReviveProgress(this ZEntity entity) =>
        entity.GetAttrReviveMaxProgress() is var whole && Mathf.Approximately(whole, 0) ? 0 : entity.GetAttrReviveProgress() / whole;
}
