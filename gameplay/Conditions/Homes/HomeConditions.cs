using Halvor;
using Orvex.ZGame.Home;

namespace Orvex.ZGame;

/// <summary>What conditions ask about fields.</summary>
static class HomeConditions
{
    public static HouseItemEnt? FieldOf(long uuid) => ZEntityMgr.Instance.GetEntity(uuid) as HouseItemEnt;

    /// <summary>How what is planted there grows.</summary>
    public static HomePlantRuleTableBase? RuleOf(long uuid) =>
        FieldOf(uuid) is { } field && HomePlantRuleTableBase.Rows.TryGetValue(field.GetPlantType(), out var rule, false) ? rule : null;
}
