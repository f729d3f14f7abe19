/*
 * Fills in new furniture from the tables, first the entity, then its model. onItemCreated carries
 * the create command, sets how the piece may be edited and lists it under its home in
 * HouseItemDict. onModelCreated writes shape, radius and surface tags into the model's display
 * component, which dragging reads later. Scripts hear of creation and destruction only while the
 * player is in the homeland edit state.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame.Home;

// What new furniture and its models begin with, and what scripts hear of them.
partial class EntityService
{
    const int BitsOfTag = 32;

    bool IsEditing => playerEntityService_.PlayerEntity?.StateMachine.CurrentState == EActorState.ActorStateHomelandEdit;

    void onItemCreated(HouseItemEnt? item)
    {
        if (item == null)
            return;
        Carry(new CreateCommand(item, EEntityState.ReadyToEdit));
        // Without a table row the piece is still created and listed, but its edit type is left
        // alone.
        if (HousingItemsBase.Rows.TryGetValue(item.BaseId, out var row))
            item.SetEditType(row.EditType switch
            {
                0 => EHouseItemEditType.CanRotateXZ | EHouseItemEditType.CanCollideModel,
                1 => EHouseItemEditType.CanRotateXZ,
                _ => 0,
            });
        UpdateFunctions(item, houseItemFuncService_.InitFuncData);
        if (!HouseItemDict.TryGetValue(item.GetHomeId(), out var items))
            HouseItemDict.Add(item.GetHomeId(), items = []);
        // A second call for the same piece must not list it twice.
        if (!items.Contains(item.Uuid))
            items.Add(item.Uuid);
    }

    void onModelCreated(ZModelHouseItem? model)
    {
        // If the host or either table row is missing, the display stays unfilled and scripts hear
        // nothing.
        if (model?.Host is not HouseItemEnt item || !HousingItemsBase.Rows.TryGetValue(item.BaseId, out var row)
            || !ModelTableBase.Rows.TryGetValue(row.ModelID, out var shape))
            return;
        // Held by ref, so that the writes reach the component itself.
        ref var display = ref model.PureComponents.Get<ModelDisplayComponent>();
        (display.CollideType, display.CollideData, display.AreaRadius) = ((ECollideType)shape.GoType, shape.GoData, RadiusOf((ECollideType)shape.GoType, shape.GoData));
        // A tag of 0 means that the piece snaps to no surface.
        display.AdsorbTag = HomeAdsorbConfigTableBase.Rows.TryGetValue(row.Type, out var surfaces, false) ? TagsOf(surfaces.Adsorbpoint) : 0;
        if (IsEditing)
            CallLuaBridge.SendEvent("HomeEntityCreated", item.Uuid, item.BaseId, item.GetServerUuid(), GetHouseItemStructure(item.Uuid)?.OperatorCharId, item.GetClientUuId());
    }

    void TellDestroyed(HouseItemEnt item)
    {
        if (IsEditing)
            CallLuaBridge.SendEvent("HomeEntityDestroyed", item.Uuid, item.BaseId, item.GetServerUuid());
    }

    /// <summary>
    /// A cube gives the larger of its first two sizes, undivided: 2 and 3 give 3. Other shapes, or
    /// too few numbers, give 0.
    /// </summary>
    static float RadiusOf(ECollideType type, NumberArray size) => type switch
    {
        ECollideType.CollideCylinder when size.Length > 1 => size[1],
        ECollideType.CollideCube when size.Length > 1 => MathF.Max(size[0], size[1]),
        _ => 0,
    };

    static EAdsorbTag TagsOf(Int32Array points)
    {
        EAdsorbTag tags = 0;
        // Point n sets bit n - 1, so points 1 and 3 give 1 + 4 = 5. Point 33 wraps round to the
        // bit of point 1.
        foreach (var point in points)
            tags |= (EAdsorbTag)(1 << (point - 1) % BitsOfTag);
        return tags;
    }
}
