using System.Collections.Frozen;

namespace VexorServer.Items;

/// <summary>What the content's tables say of food and potions.</summary>
static class FoodTables
{
    static readonly FrozenDictionary<int, FoodRule> food = ContentTables.Read("ItemFunctionTable", row => row["Id"].Int, row => new FoodRule(
        row["Id"].Int, (FoodEffect)row["Type"].Int, row["Parameter"][0].Int, row["UseCD"].Int)).ToFrozenDictionary();

    /// <summary>Null for what nobody can eat.</summary>
    public static FoodRule? Food(int item) => food.GetValueOrDefault(item);
}
