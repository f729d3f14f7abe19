/*
 * Applies a position, rotation, dissolve or outline to a group of an entity's models, chosen by
 * belong flags. Moves go through MovedModels, which also settles what flags of 0 mean; dissolves
 * and outlines hand their flags on as given. Reading looks only at the entity's own model and, for
 * position and rotation, falls back on the virtual place kept for entities that are not drawn.
 */
using VeltEngine;

namespace Orvex.ZGame;

// What an entity's own model does, its mount and the spirits with it do too.
public static partial class EntityAttrExtensions
{
    /// <summary>Where the entity is drawn, or would be.</summary>
    public static Vector3 TryGetAttrGoPosition(this ZEntity entity) =>
        entity.GetAttrGoPosition() is var position && position != Vector3.Zero ? position : entity.GetLocalAttrVirtualPos();

    /// <summary>
    /// A position of zero counts as not yet placed and gives the zero vector, as does a missing
    /// model. Otherwise the scaled height is added upwards: a model at (5, 2, 1) with height 1.8
    /// has its head at (5, 3.8, 1).
    /// </summary>
    public static Vector3 GetAttrHeadPosition(this ZEntity entity) =>
        entity.Model is { } model && model.GetAttrGoPosition() is var position && position != Vector3.Zero ? position + Vector3.Up * model.GetAttrGoHeight() : default;

    public static Quaternion GetAttrGoRotation(this ZEntity entity) => entity.Model?.GetAttrGoRotation() ?? entity.GetLocalAttrVirtualRot();

    /// <param name="syncType">0 for all that follow the entity now</param>
    public static void SetAttrGoPosition(this ZEntity entity, Vector3 position, EModelBelongFlags syncType = 0)
    {
        // Tested once before the loop, so a rejected position leaves the whole group where it is
        // and the models don't drift apart.
        if (IsNoPlace(position))
            return;
        foreach (var model in MovedModels(entity, syncType))
            model.SetAttrGoPosition(position);
    }

    /// <inheritdoc cref="SetAttrGoPosition(ZEntity, Vector3, EModelBelongFlags)"/>
    public static void SetAttrGroundPosition(this ZEntity entity, Vector3 position, EModelBelongFlags syncType = 0)
    {
        if (IsNoPlace(position))
            return;
        foreach (var model in MovedModels(entity, syncType))
            model.SetAttrGroundPosition(position);
    }

    /// <inheritdoc cref="SetAttrGoPosition(ZEntity, Vector3, EModelBelongFlags)"/>
    public static void SetAttrGoRotation(this ZEntity entity, Quaternion rotation, EModelBelongFlags syncType = 0)
    {
        foreach (var model in MovedModels(entity, syncType))
            model.SetAttrGoRotation(rotation);
    }

    /// <summary>The player's models dissolve within the frame.</summary>
    public static void SetAttrModelDissolution(this ZEntity entity, uint renderType, float value, Color color, bool applyColor, EModelBelongFlags syncType)
    {
        // The last argument is true for the player alone. Flags of 0 are not replaced here as they
        // are for moves, so the caller has to name the models it means.
        foreach (var model in ZEntityHelper.GetModeListByBelongFlags(entity, syncType))
            model.SetAttrModelDissolution(renderType, value, color, applyColor, entity.IsPlayer);
    }

    public static void SetAttrEffectDissolution(this ZEntity entity, float value, Color color, EModelBelongFlags syncType)
    {
        foreach (var model in ZEntityHelper.GetModeListByBelongFlags(entity, syncType))
            model.SetAttrEffectDissolution(value, color);
    }

    public static void SetAttrModelOutlineShape(this ZEntity entity, uint renderType, Vector4 color, float weight, EModelBelongFlags belongFlags)
    {
        foreach (var model in ZEntityHelper.GetModeListByBelongFlags(entity, belongFlags))
            model.SetAttrModelOutlineShape(renderType, color, weight);
    }

    /// <summary>Ends the outline.</summary>
    public static void SetAttrModelOutlineShape(this ZEntity entity, uint renderType, EModelBelongFlags belongFlags)
    {
        foreach (var model in ZEntityHelper.GetModeListByBelongFlags(entity, belongFlags))
            model.SetAttrModelOutlineShape(renderType);
    }

    /// <summary>
    /// Flags other than 0 win. For 0 the movement component says which models follow at present,
    /// and an entity without that component moves only its own. Both position setters and the
    /// rotation setter rely on this, so the same models turn and move together.
    /// </summary>
    static List<ZModel> MovedModels(ZEntity entity, EModelBelongFlags syncType) =>
        ZEntityHelper.GetModeListByBelongFlags(entity, syncType != 0 ? syncType : entity.MoveModuleComp?.ModelSyncType ?? EModelBelongFlags.ESelf);
}
