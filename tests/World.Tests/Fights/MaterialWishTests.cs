/*
 * Requests and withdraws model materials through MaterialComp and compares the material id the
 * model shows after each step. The priorities come from a small table that the constructor loads
 * once the yard exists, before the test body runs.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using World.Tests.Physics;

namespace World.Tests.Fights;

/// <summary>What an entity wears when several want it to look otherwise.</summary>
[Collection(nameof(Yard))]
public sealed class MaterialWishTests : IDisposable
{
    /// <summary>
    /// These are the table's Ids, with priorities 10, 5, 5 and 1. 99 has no row, and asking for it
    /// must not displace Little.
    /// </summary>
    const int Much = 1, Some = 2, Same = 3, Little = 4;

    readonly FightYard fight = new();

    public MaterialWishTests()
    {
        new TableFiles().Add("MaterialPriorityTable", """
            [{ "Id": 1, "MaterialPriority": 10 }, { "Id": 2, "MaterialPriority": 5 }, { "Id": 3, "MaterialPriority": 5 }, { "Id": 4, "MaterialPriority": 1 }]
            """);
        ZAllTable.InitTable<int, MaterialPriorityTableBase>();
    }

    public void Dispose() => fight.Dispose();

    /// <param name="wishes">A minus withdraws one.</param>
    [Theory]
    [InlineData(new[] { Much, Some, Little, -Much, -Some, -Little }, new[] { Much, Much, Much, Some, Little, 0 })]
    [InlineData(new[] { Some, Same, -Some, -Same }, new[] { Some, Same, Same, 0 })]
    [InlineData(new[] { Some, Same, -Same, -Some }, new[] { Some, Same, Some, 0 })]
    [InlineData(new[] { Some, Some, Little, -Some, -Some, 99, -99 }, new[] { Some, Some, Some, Some, Little, Little, Little })]
    public void The_most_important_wish_counts(int[] wishes, int[] expected)
    {
        var materials = fight.Player.GetComponent<MaterialComp>()!;
        // On a tie the later wish shows, and withdrawing it uncovers the earlier: Some, Same,
        // -Same gives Some again. Repeats count singly, so after Some, Some one -Some still leaves
        // Some.
        Assert.Equal(expected, Array.ConvertAll(wishes, wish =>
        {
            if (wish > 0)
                materials.SwitchMat(wish);
            else
                materials.DeleteMat(-wish);
            return fight.Player.Model!.GetAttr<int>(EAttrModelType.EModelMatId);
        }));
    }
}
