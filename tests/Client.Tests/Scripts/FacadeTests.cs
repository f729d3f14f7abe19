/*
 * Calls the facade from Lua, or directly where an entity must be handed over, and checks what
 * reaches the game's systems, entities and events. ScriptedSystems puts recording proxies in place
 * of some systems, so a call shows up as text such as "SetHudSwitch(False, EUi)". The player has
 * character id 1 and a second character has id 2, which lets tests tell whom a call touched.
 * Effects on entities and on the UI are read from the game's own objects instead.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Client.Tests;

/// <summary>What reaches the game's systems when scripts call.</summary>
[Collection(nameof(RunningGame))]
public sealed class FacadeTests : IDisposable
{
    readonly ScriptedSystems game = new();
    readonly CharEnt other;

    public FacadeTests()
    {
        // The proxies share this dictionary, so an answer set after they were made still counts.
        // The task is complete already, which lets the callback note 32 within the same Run.
        game.Answers[nameof(IModelPictures.ScreenshotForModel)] = VeltTask<int>.FromResult(32);
        other = ScriptedSystems.Add<CharEnt>(2);
    }

    public void Dispose() => game.Dispose();

    /// <summary>A call, and its result with what it caused.</summary>
    public static TheoryData<string, string> Calls => new()
    {
        // The player
        { "facade.GetBattleResource(3)", "-1" },
        { "facade.ChangePlayerWeaponVisible(false, 4)", "" },
        { "facade.CanPlayerEnterState(5)", "1" },
        { "facade.IsPlayerOnGround()", "False" },
        { "facade.IsCanHoldWeapon()", "True" },
        { "facade.LockTargetOrCancel()", "False" },
        { "facade.CancelLockTarget()", "" },
        { "facade.IsPlayerInZone(8)", "False|IsPlayerInZone(8)" },
        { "facade.SkillSlotChange(1, 2)", "" },
        { "facade.SetEntityMove(nil, Vector3.New(1, 2, 3))", "" },
        // Others
        { "facade.SetExchangeEntityShow(5, false)", "" },
        { "facade.SetExchangeEntityShow(10, false)", "" },
        // Players' builds know no test commands
        { "facade.GmAddClientBuff(5)", "" },
        { "facade.AddLocalModel(3)", "" },
        { "facade.AddMemoryPressure()", "" },
        // The scene
        { "facade.SetHudSwitch(false)", "SetHudSwitch(False, EUi)" },
        { "facade.SetHudSwitch(true, 4)", "SetHudSwitch(True, ECamera)" },
        { "facade.RefreshHudSetting()", "RefreshLoadHudSetting(False)" },
        { "facade.SwitchHudGM(2)", "IsGmRenderEnabled(True)" },
        { "facade.SetHudNumberClose(true)", "SetNumberIsClose(True)" },
        { "facade.SetHudNumberSimple(true)", "SetNumberIsSimple(True)" },
        { "facade.SetEffectSwitch(false)", "IsEnabled(False)" },
        { "facade.SetAsyncLoadEffect(true)", "UseAsyncLoad(True)" },
        { "facade.SetEffectCountMonitor(true)", "EffectCountMonitor(True)" },
        { "facade.ImportEffectLimitGradeConf()", "ImportEffectLimitGradeConf()" },
        { "facade.GetCutsceneIsPlayedOnce(9)", "False" },
        { "facade.SkipCutScene()", "" },
        // Work that takes time
        { "facade.CreatModelSnapshotHead(nil, 0, note, note)", "ScreenshotForModel(, Head, 0, False)|32" },
        { "facade.CreatModelSnapshotHalf(nil, 0, note, note)", "ScreenshotForModel(, Half, 0, False)|32" },
        // Texts
        { "facade.ColorToHtmlStringRGB({ r = 1, g = 0.5, b = 0, a = 0 })", "FF8000" },
        { "facade.EncodeHalcyraSuperVipCode('{\"a\":\"?>~\"}')", "eyJhIjoiPz5-In0825e7b73fe001403" },
    };

    [Theory]
    [MemberData(nameof(Calls))]
    public void Scripts_reach_the_systems(string call, string expected)
    {
        // The expected text is the returned value, if there is one, then the recorded calls,
        // joined by "|". IsPlayerInZone gives "False|IsPlayerInZone(8)": False is the proxy's
        // default answer for a bool.
        Assert.Equal(expected, game.Run("return " + call));
    }

    [Fact]
    public void Scripts_run_on_without_the_systems_that_they_ask_for()
    {
        game.Dispose();
        // Asserts nothing about results: a row passes when its script runs through. A local named
        // note hides the global one, so callbacks print instead of recording.
        foreach (var row in Calls)
            ScriptedSystems.Eval($"local note = print {row[0]}");
        // Lua cannot join a boolean to a string, hence tostring; -1.0 shows that the time is a
        // float.
        Assert.Equal("-1 -1.0 1 false", ScriptedSystems.Eval("""
            return facade.GetBattleResource(1) .. " " .. facade.GetCurWeatherTime24() .. " " .. facade.CanPlayerEnterState(1) .. " " .. tostring(facade.LockTargetOrCancel())
            """));
    }

    [Theory]
    [InlineData("SetModelVisibleByEntId(2)", false, EAttrModelType.EModelInvisible)]
    [InlineData("SetExchangeEntityShow(1, false)", true, EAttrModelType.EModelRenderInvisible)]
    [InlineData("SetExchangeEntityShow(11, false)", false, EAttrModelType.EModelRenderInvisible)]
    [InlineData("BakeMesh(true)", true, EAttrModelType.EModelBakeMeshSwitch)]
    public void Scripts_hide_characters(string call, bool isPlayer, EAttrModelType changed)
    {
        game.Run("facade." + call);
        // Comparing both characters proves that the intended one changed and that the other was
        // left alone.
        Assert.Equal((isPlayer, !isPlayer), (game.Player.GetAttr<bool>(changed), other.GetAttr<bool>(changed)));
        game.Run("facade.SetExchangeEntityShow(11, true)");
    }

    [Fact]
    public void Scripts_put_entities_where_they_want()
    {
        // Called from C# because scripts have a global only for the player, not for the other
        // character.
        LuaAsyncBridge.SetEntityMove(other, new(1, 2, 3));
        Assert.Equal(new Vector3(1, 2, 3), other.GetLocalAttrVirtualPos());
        // A nil entity is passed over without an error, and below, an unknown way point starts no
        // movement.
        Assert.Equal("", game.Run("facade.SetEntityMove(nil, Vector3.New(1, 2, 3)) facade.SetEntityRotation(nil, Quaternion.New(0, 1, 0, 0))"));
        Assert.Equal("", game.Run("facade.SetPlayerWayPoint('nowhere')"));
        Assert.False(game.Player.GetAttr<bool>(EAttrLocalType.EIsWayPointMove));
    }

    [Fact]
    public void Scripts_give_buffs_and_take_them()
    {
        const int ending = 1, endless = 2, unknown = 99;
        // The unknown buff and the nil entity must add nothing. The endless buff is given no
        // parameter and reports -1, while the ending one carries the 7 it was given.
        game.Run($"facade.PlayerAddClientBuffLua({endless}) facade.AddZEntityClientBuff(player(), {ending}, 7) facade.PlayerAddClientBuffLua({unknown}) facade.AddZEntityClientBuff(nil, {ending})");
        // Whoever has just come fades in by one, too.
        Assert.Equal([(endless, -1), (ending, 7)], game.Player.ClientBuffComp!.BuffList.Where(b => b.BuffId is endless or ending or unknown).Select(b => (b.BuffId, b.UserIntParam)));
        game.Run($"facade.PlayerRemoveClientBuffLua({endless}) facade.DeleteZEntityClientBuff(nil, {ending})");
        // The ending buff is still there because its removal was asked of nil, not of the player.
        Assert.Equal((false, true), (ZEntityHelper.HasClientBuff(game.Player, endless), ZEntityHelper.HasClientBuff(game.Player, ending)));
    }

    [Fact]
    public void A_talk_ends_with_everything_as_it_was()
    {
        // The same four values are checked before, during and after the talk, so EndTalk has to
        // undo just what BeginTalk did. Auto-move stays allowed throughout.
        Assert.Equal((false, false, false, true), Stage());
        Assert.Equal("EnableTrackEffect(False)|SetHudSwitch(False, EUi)", Asked("facade.BeginTalk()"));
        Assert.Equal((true, true, false, false), Stage());
        Assert.Equal("EnableTrackEffect(True)|SetHudSwitch(True, EUi)", Asked("facade.EndTalk()"));
        Assert.Equal((false, false, false, true), Stage());

        string Asked(string call) => string.Join('|', game.Run(call).Split('|').Where(c => c.EndsWith(')')));

        static (bool NoSteps, bool NoButtons, bool NoAutoMove, bool IsMainShown) Stage() =>
            (Ignored(EInputMask.Move), Ignored(EInputMask.UIInteract), Ignored(EInputMask.AutoMove), ZUiRoot.Instance.GetLayerVisible((int)EUiLayer.UILayerMain));

        static bool Ignored(EInputMask bit) => ZIgnoreMgr.Instance.IsInputIgnore(bit);
    }

    [Fact]
    public void Actors_are_looked_for_in_the_picture()
    {
        // An existing scene camera is used if there is one; otherwise a new one gets the
        // MainCamera tag.
        var camera = ZTransformUtility.ScenceCamera ?? new Scenode("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
        var area = (RectTransform)new Scenode("area", typeof(RectTransform)).Transform;
        Add(3, 30, camera.Transform.Position + camera.Transform.Forward * 10);
        Add(4, 40, camera.Transform.Position - camera.Transform.Forward * 10);
        // The two lists are read in pairs. Config 30 stands 10 units in front of the camera and is
        // seen, 40 stands 10 behind and is not, and 30 paired with type 1 finds nobody.
        Assert.Equal([true, false, false], LuaAsyncBridge.CheckEntityShowInCameraByConfigId([10, 10, 1], [30, 40, 30], area)!);
        // Lists of unequal length, here two and one, give null rather than a partial answer.
        Assert.Null(LuaAsyncBridge.CheckEntityShowInCameraByConfigId([10, 10], [30], area));

        static void Add(long charId, int config, Vector3 position)
        {
            var seen = ScriptedSystems.Add<CharEnt>(charId);
            seen.SetLocalAttrVirtualPos(position);
            // This attribute holds the config id that the lookup compares.
            seen.SetAttr(EAttrType.AttrId, config);
        }
    }

    [Fact]
    public void Distances_on_the_screen_are_whole_pixels()
    {
        // The points are 10.2 pixels apart and the answer is 11, so it rounds up, not to the
        // nearest. The fraction also keeps small conversion errors from changing the result.
        Assert.Equal(11, LuaAsyncBridge.GetScreenDistance(At(100), At(110.2f)));

        static Vector3 At(float x) => ZTransformUtility.ScreenToWorldPoint(new(x, 50), true, null);
    }

    [Fact]
    public void Changes_that_scripts_made_are_told_to_the_world()
    {
        var heard = 0;
        ZWorld.Instance.RegWorldEvent(EEventLocalType.ContainerDataChanged, new ZEventHandler(() => heard++));
        game.Run("facade.ContainerDataChanged()");
        // No frame is stepped in between, so the event has to arrive during the call itself.
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Who_talks_is_told_to_the_hud()
    {
        var heard = new List<string>();
        using var talks = GlobalBroker.GetSubscriber<OnHudTalkEvent>().Subscribe(e => heard.Add($"{e.Target == other}: {e.TalkData.TalkType} {e.TalkData.StringParam} {e.TalkData.FloatParam}"));
        using var emotes = GlobalBroker.GetSubscriber<OnHudCharEmote>().Subscribe(e => heard.Add($"{e.Target == other}: {e.EmoteId}"));
        var uuid = other.Uuid;
        // Only the first call is heard: an empty text and an id without an entity send nothing.
        // The same holds below for emote 0 and id 5.
        game.Run($"facade.SetHudCharTalk({uuid}, 'hi') facade.SetHudCharTalk({uuid}, '') facade.SetHudCharTalk(5, 'hi')");
        game.Run($"facade.SetHudCharEmotion({uuid}, 7) facade.SetHudCharEmotion({uuid}, 0) facade.SetHudCharEmotion(5, 7)");
        Assert.Equal(["True: CharTalk hi -1", "True: 7"], heard);
    }

    [Fact]
    public void Others_are_listed_with_their_distance()
    {
        other.SetAttr(EAttrType.AttrName, "Ann");
        other.SetAttr(EAttrType.AttrRoleLevel, 30);
        other.SetLocalAttrVirtualPos(new(3, 4, 0));
        // Id 9 is listed without an entity. It still counts, so the answer is 2 without the
        // player, but its entry keeps CharId 0. Ann at (3, 4, 0) is 5 away from the origin.
        ZEntityMgr.Instance.CharIdList.Add(9);
        Assert.Equal("2 Ann 30 5.0 0", game.Run("""
            local count, players = facade.GetNearPlayerInfoList()
            return count .. " " .. players[0].Name .. " " .. players[0].Level .. " " .. players[0].Distance .. " " .. players[1].CharId
            """));
    }
}
