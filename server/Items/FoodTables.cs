using System.Collections.Frozen;
using System.Globalization;
using VexorServer.World;

namespace VexorServer.Items;

/// <summary>What the content's tables say of food and potions.</summary>
static class FoodTables
{
    static readonly FrozenDictionary<int, FoodRule> food = SceneTables.Rows("ItemFunctionTable").Select(row => new FoodRule(
        SceneTables.Number(row, "Id"), (FoodEffect)SceneTables.Number(row, "Type"), int.Parse(row.GetProperty("Parameter")[0].GetString()!, CultureInfo.InvariantCulture),
        SceneTables.Number(row, "UseCD"))).ToFrozenDictionary(rule => rule.Item);

    /// <summary>Null for what nobody can eat.</summary>
    public static FoodRule? Food(int item) => food.GetValueOrDefault(item);
}
