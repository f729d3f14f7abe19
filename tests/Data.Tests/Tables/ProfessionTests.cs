using Halvor;
using Halvor.Table;
using Orvex;
using VeltEngine;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public class ProfessionTests
{
    readonly ProfessionConfigMgr professions = new();

    void Start(string rows, string noWeapon = "1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15")
    {
        new TableFiles().Add("ProfessionTable", rows).Add("GlobalTable", $$"""{ "NoWeaponSTParam": [{{noWeapon}}] }""");
        TableInitUtility.InitGlobal<Global>();
        ZAllTable.InitTable<int, ProfessionTableBase>();
    }

    [Fact]
    public void Each_talent_has_the_values_of_its_stage_or_of_the_first()
    {
        Start("""[{ "Id": 3, "TalentStage": [301, 302], "STRange": [5, 8], "LockCancelRange": [4], "STCancelRange": [[10]], "SpacingDistance": 2 }]""");
        Assert.Equal(VeltTaskStatus.Succeeded, professions.InitAsync().Status);

        foreach (var (profession, talent, range, cancel) in new[] { (3, 0, 5f, 10f), (3, 301, 5, 10), (3, 302, 8, 10), (0, 0, 3, 10) })
        {
            Assert.True(professions.TryGetWeaponParamsById(profession, talent, out var p));
            Assert.Equal((range, cancel, 0), (p.STRange, p.STCancelRange, p.STCancelNoCameraViewRange));
        }
        Assert.True(professions.TryGetWeaponParamsById(3, 302, out var second));
        Assert.Equal((4, 2), (second.LockCancelRange, second.SpacingDistance));
        Assert.Contains("99", Assert.Single(LoggedErrors.During(() => Assert.False(professions.TryGetWeaponParamsById(99, 0, out _)))));
    }

    [Fact]
    public void Wrong_values_are_reported()
    {
        Start("""[{ "Id": 3, "TalentStage": [301, 301] }]""", "1, 2");
        var status = VeltTaskStatus.Pending;
        Assert.Single(LoggedErrors.During(() => status = professions.InitAsync().Status));
        Assert.Equal(VeltTaskStatus.Faulted, status);
    }
}
