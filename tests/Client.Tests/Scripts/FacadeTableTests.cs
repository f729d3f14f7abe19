/*
 * Checks facade answers that depend on configuration tables, using small tables written as JSON in
 * the constructor. The constructor registers them, loads them into the game's global table store
 * and gives the player a known place, rotation and radius. Dispose restores the former sources and
 * loads once more, because the loaded tables outlive the test.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using ZPhysx.Velt;

namespace Client.Tests;

/// <summary>Answers to scripts that configuration tables have a part in.</summary>
[Collection(nameof(RunningGame))]
public sealed class FacadeTableTests : IDisposable
{
    const int Cylinder = 2, Box = 3;

    readonly ScriptedSystems game = new();
    /// <summary>
    /// Field initialisers run before the constructor body, so this tuple holds the sources from
    /// before the test's own tables.
    /// </summary>
    readonly (ITableSource, ITableScripts?, int) tables = (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId);
    readonly Func<int, string>? texts = ZResource.MLStringPoolBridge.GetMlString;

    public FacadeTableTests()
    {
        new TableFiles()
            .Add("GlobalTable", """{ "VehicleCollideCheckHeight": 0.5, "MoveSlopeLimit": 45, "StickOnGroundDatas": [1, 2] }""")
            .Add("VehicleBaseTable", """[{ "Id": 1, "ModelID": 10, "ForceStopInWaterDepth": 0.5 }, { "Id": 2, "ModelID": 20, "ForceStopInWaterDepth": 0.5 }, { "Id": 3, "ModelID": 99 }]""")
            .Add("ModelTable", $$"""[{ "ModelID": 10, "ModelScale": 2, "GoType": {{Cylinder}}, "GoData": [4, 1.5] }, { "ModelID": 20, "ModelScale": 1, "GoType": {{Box}}, "GoData": [1, 1, 8] }]""")
            .Add("FashionTable", """[{ "Id": 5, "Model": "female_top_festival" }]""")
            .Add("FightAttrTable", """
                [{ "Id": 1, "EnumName": "attrhp", "Type": "int64" }, { "Id": 2, "EnumName": "AttrRoleLevel", "Type": "int32" }, { "Id": 3, "EnumName": "AttrNothing", "Type": "int32" }]
                """);
        Load();
        game.Player.SetLocalAttrVirtualPos(new(1, 2, 3));
        game.Player.PureComponents.Get<LocalAttrVirtualRotComponent>().Value = Quaternion.Identity;
        game.Player.Model!.SetAttrGoRadius(0.25f);
    }

    public void Dispose()
    {
        game.Dispose();
        ZResource.MLStringPoolBridge.GetMlString = texts;
        (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId) = tables;
        // Must come after the sources are restored, or the test's rows would be loaded again.
        Load();
    }

    static void Load()
    {
        ZGlobalMgr<Global>.Instance.Initialize();
        ZAllTable.InitTable<int, VehicleBaseTableBase>();
        ZAllTable.InitTable<int, ModelTableBase>();
        ZAllTable.InitTable<int, FashionTableBase>();
        ZAllTable.InitTable<int, FightAttrTableBase>();
    }

    [Theory]
    [InlineData(1, null, true, true)]
    [InlineData(1, 4.8f, true, true)]
    [InlineData(1, 4.3f, true, false)]
    [InlineData(1, null, false, false)]
    [InlineData(2, 9f, true, true)]
    [InlineData(2, 8.2f, true, false)]
    [InlineData(3, null, true, false)]   // a vehicle without a model
    public void A_vehicle_needs_room_and_ground(int vehicle, float? beam, bool ground, bool expected)
    {
        // The beam is 0.2 thick, so its underside lies 0.1 below its centre. Vehicle 1 fits under
        // 4.7 but not under 4.2, vehicle 2 under 8.9 but not under 8.1. GoData's 4 and 8 plus the
        // 0.5 of VehicleCollideCheckHeight give 4.5 and 8.5, which lie between.
        var place = game.Player.GetLocalAttrVirtualPos();
        var boxes = new List<Scenode>();
        // The box is 1 thick and centred 0.5 below the player, so its top is level with the
        // player's position.
        if (ground)
            boxes.Add(Box(place + Vector3.Down * 0.5f, new(20, 1, 20)));
        if (beam is { } above)
            boxes.Add(Box(place + Vector3.Up * above, new(20, 0.2f, 20)));
        var answer = LuaAsyncBridge.CheckVehicleCanSummon(vehicle);
        // Removed at once and before the assertion, so that no collider stays in the shared world
        // when the test fails.
        foreach (var box in boxes)
            VeltObject.DestroyImmediate(box);
        Assert.Equal(expected, answer);

        static Scenode Box(Vector3 position, Vector3 size)
        {
            var box = new Scenode("box") { Transform = { Position = position } };
            box.AddComponent<BoxColliderProxy>().Size = size;
            return box;
        }
    }

    /// <summary>
    /// Vehicle 2 has 8 * 0.5 = 4 as its limit, so -3.9 still passes. Vehicle 3 names model 99,
    /// which has no row, and is refused even at 0.
    /// </summary>
    [Theory]
    [InlineData(1, false, -50f, true)]
    [InlineData(1, true, -1.9f, true)]   // 4 * 0.5 deep
    [InlineData(1, true, -2.1f, false)]
    [InlineData(2, true, -3.9f, true)]
    [InlineData(3, true, 0f, false)]
    public void Deep_water_is_for_high_vehicles(int vehicle, bool inWater, float toSurface, bool expected)
    {
        game.Player.SetAttr(EAttrLocalType.EIsInWater, inWater);
        game.Player.PureComponents.Get<WaterInfoComponent>().ToWaterSurfaceDis = toSurface;
        // Only the start is compared, since Run appends any calls that the script caused after the
        // result.
        Assert.StartsWith(expected.ToString(), game.Run($"return facade.CheckCanRideUpInWater({vehicle})"));
    }

    [Fact]
    public void Fight_attributes_are_read_by_their_names()
    {
        // Too large for 32 bits, so the value survives only if it is read as the int64 that the
        // table names.
        game.Player.SetAttr(EAttrType.AttrHp, 5_000_000_000);
        game.Player.SetAttr(EAttrType.AttrRoleLevel, 30);
        // Answers keep the order of the ids asked and count from 0. Id 3 has a name that matches
        // no attribute and id 4 has no row, so both are nil; "attrhp" is found despite its case.
        Assert.Equal("5000000000 nil 30 nil", game.Run("""
            local texts = facade.GetAllAttrValueByName({ 1, 3, 2, 4 })
            return texts[0] .. " " .. tostring(texts[1]) .. " " .. texts[2] .. " " .. tostring(texts[3])
            """));
    }

    /// <summary>
    /// Fashion 6 has no row and gives an empty list, not nil. Index 1 is the second colour, as the
    /// list counts from 0.
    /// </summary>
    [Fact]
    public void Clothes_tell_their_colours_by_hue() => Assert.Equal("0 5 0.47 0.4", game.Run("""
        local none, colors = facade.GetFashionDefaultHSVListByFashionId(6), facade.GetFashionDefaultHSVListByFashionId(5)
        return none.Count .. " " .. colors.Count .. string.format(" %.2f %.1f", colors[1].x, colors[1].z)
        """));
}
