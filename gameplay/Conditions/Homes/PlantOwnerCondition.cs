using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player has sown it, or somebody else.</summary>
[RegisterService]
public sealed class PlantOwnerCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypePlantOwner, 0, EConditionEventType.Entity)
{
    /// <summary>
    /// Without the flag the field's operator must be the player, with it he must not; a field
    /// without farmland info fails either way.
    /// </summary>
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        HomeConditions.FieldOf(uuid)?.GetStructure()?.FarmlandInfo is { } field && (field.OperatorCharId == Player?.CharId) != parameters.IsSet(0);
}
