/*
 * Checks how the input store gives joysticks and button maps back to two players. Start puts a
 * store on a node and starts the input devices with it and a small mapping of its own; Add and
 * Press then play the part of the hardware. What is stored goes into the local user data of a
 * made-up account and character, which must be open before the store starts. As the devices are
 * shared by the whole game, Dispose starts them again with the game's own actions, mapping and
 * store.
 */
using Inputix;
using Orvex.Utility;
using Orvex.ZInput;
using VeltEngine;

namespace Play.Tests.Pads;

/// <summary>Two players with gamepads of one make, and what is stored for them.</summary>
[Collection(nameof(RunningGame))]
public sealed class PlayerTests : IDisposable
{
    const int Fire = 1, Jump = 2, Duck = 3;

    readonly InputixManager manager = VeltObject.FindFirst<InputixManager>()!;
    readonly Scenode node = new("store");
    readonly Mapping mapping = new() { Players = ["Ann", "Ben"], Categories = [new()], Layouts = [new() { Kind = ControllerKind.Joystick }] };
    ZInputInputixDataStore store = null!;

    public PlayerTests()
    {
        LocalUserDataManager.InitAccountLocalUserData("pads");
        LocalUserDataManager.InitCharacterLocalUserData(77);
        Start(Fire, Jump);
    }

    public void Dispose()
    {
        // Removing a joystick changes the list, so the loop goes over a copy.
        foreach (var joystick in InputixDevices.Joysticks.ToArray())
            InputixDevices.Remove(joystick);
        VeltObject.DestroyImmediate(node);
        InputixDevices.Start(manager.Actions, manager.Mapping, manager.GetComponent<UserDataStore>());
        LocalUserDataManager.ClearCharacterSaveInfo();
        LocalUserDataManager.UnInitCharacterLocalUserData();
        LocalUserDataManager.UnInitAccountLocalUserData();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]   // the system gives other numbers now
    public void Joysticks_go_back_to_their_players(bool areKnown)
    {
        // Only these instance ids tell the pads apart, since Add gives both the same name and
        // hardware.
        Guid first = new(1, 0, 0, new byte[8]), second = new(2, 0, 0, new byte[8]);
        Add(1, first);
        Add(2, second);
        var (ann, ben) = (InputixDevices.GetPlayer(0)!, InputixDevices.GetPlayer(1)!);
        Assert.Equal((1, 2), (Assert.Single(ann.Controllers.Joysticks).Id, Assert.Single(ben.Controllers.Joysticks).Id));
        ben.Controllers.HasKeyboard = true;
        // While the store is off, removing and adding pads should not overwrite what was just
        // saved.
        store.Save();

        // They come in another order, and Ann takes what she can get.
        store.IsEnabled = false;
        foreach (var joystick in InputixDevices.Joysticks.ToArray())
            InputixDevices.Remove(joystick);
        ben.Controllers.HasKeyboard = false;
        Add(8, areKnown ? second : new(3, 0, 0, new byte[8]));
        Add(9, areKnown ? first : new(4, 0, 0, new byte[8]));
        store.IsEnabled = true;
        store.Load();
        // Known pads go by their instance: 9 carries Ann's first and 8 Ben's second, the reverse
        // of the order they came in. Unknown ones stay in order, 8 with Ann and 9 with Ben.
        Assert.Equal(areKnown ? (9, 8) : (8, 9), (Assert.Single(ann.Controllers.Joysticks).Id, Assert.Single(ben.Controllers.Joysticks).Id));
        // The keyboard was taken from Ben while the store was off, so he can only have it back
        // from the record.
        Assert.True(ben.Controllers.HasKeyboard);
    }

    [Theory]
    [InlineData("no JSON")]
    [InlineData("""{"players":[]}""")]
    [InlineData("""{"players":[null,{"id":1,"joysticks":[null]}]}""")]
    public void Damaged_records_leave_everybody_what_he_holds(string record)
    {
        LocalUserDataManager.SetString(LocalUserDataManager.LocalUserDataType.Character, "InputixSaveData_ControllerAssignments", record);
        Add(1, default);
        // The record is written before the pad comes and again after it, so that Load meets the
        // damaged text even if the store has saved in between.
        LocalUserDataManager.SetString(LocalUserDataManager.LocalUserDataType.Character, "InputixSaveData_ControllerAssignments", record);
        store.Load();
        // Exactly one joystick over all players: it is neither lost nor given out twice.
        Assert.Single(InputixDevices.Players.SelectMany(player => player.Controllers.Joysticks));
    }

    [Fact]
    public void New_actions_get_their_usual_places_in_a_stored_map_where_these_are_free()
    {
        var pad = Add(1, default);
        var map = new ControllerMap(pad.Identifier, 0, 0);
        map.Create(new(Fire, 7));
        store.SaveControllerMap(0, map);

        // A new store starts with one action more, as after an update of the game; the saved map
        // is still in the user data.
        Start(Fire, Jump, Duck);
        var usual = new ControllerMap(pad.Identifier, 0, 0);
        usual.Create(new(Jump, 4));   // the player has taken it away
        usual.Create(new(Duck, 7));   // where he has put something else
        usual.Create(new(Duck, 5));
        mapping.Defaults.Add(usual);
        // Fire keeps 7. Jump is not put back on 4, because it was known when the map was saved.
        // Duck is new: its usual 7 is taken by Fire, but 5 is free.
        Assert.Equal([new(Fire, 7), new(Duck, 5)], store.LoadControllerMap(0, pad.Identifier, 0, 0)!.Elements);
    }

    [Theory]
    [InlineData(2, "|kv=2|controllerMapType=JoystickMap|categoryId=0|layoutId=0|hardwareGuid=00000000-0000-0000-0000-000000000000|hardwareIdentifier=Twin Pad|duplicate=1")]
    [InlineData(1, "|controllerMapType=JoystickMap|categoryId=0|layoutId=0|hardwareIdentifier=Twin Pad|hardwareGuid=00000000-0000-0000-0000-000000000000|duplicate=1")]
    [InlineData(0, "|controllerMapType=JoystickMap|categoryId=0|layoutId=0|hardwareIdentifier=Twin Pad|hardwareGuid=00000000-0000-0000-0000-000000000000")]
    public void Maps_are_found_under_the_names_of_every_version(int version, string name)
    {
        Add(1, default);
        var second = Add(2, default);
        // Ann now holds two pads of one make, which is why the names of versions 1 and 2 end in
        // duplicate=1.
        InputixDevices.GetPlayer(0)!.Controllers.Add(second);
        var map = new ControllerMap(second.Identifier, 0, 0);
        map.Create(new(Fire, 7));
        var key = "InputixSaveData|playerName=Ann|dataType=ControllerMap" + name;
        // For version 2 the store writes the map itself, which checks the name that it uses now.
        // The older names are written by hand, and the store only has to find them.
        if (version == 2)
            store.SaveControllerMap(0, map);
        else
            LocalUserDataManager.SetString(LocalUserDataManager.LocalUserDataType.Character, key, map.ToXml());
        Assert.True(LocalUserDataManager.Contains(LocalUserDataManager.LocalUserDataType.Character, key));
        Assert.Equal([new(Fire, 7)], store.LoadControllerMap(0, second.Identifier, 0, 0)!.Elements);
    }

    [Fact]
    public void Whoever_asks_hears_of_the_actions_of_a_players_pads()
    {
        var pad = Add(1, default);
        var module = new ZInputEventModule();
        module.Init(InputixDevices.GetPlayer(0));
        List<int> heard = [];
        void Hear(ActionEvent e) => heard.Add(e.Action);
        module.AddInputEventDelegate(Hear, ActionEventKind.ButtonPressed, Jump);
        // The action -1 stands for all actions, so the release of Fire is heard as well.
        module.AddInputEventDelegate(Hear, ActionEventKind.ButtonReleased, -1);
        Press(pad, Fire, true);
        Press(pad, Jump, true);
        Press(pad, Fire, false);
        // The press of Fire is missing, as only presses of Jump were asked for.
        Assert.Equal([Jump, Fire], heard);

        ZInputManager.Instance.EnableInput(false, default);
        Press(pad, Jump, false);
        ZInputManager.Instance.EnableInput(true, default);
        module.RemoveInputEventDelegate(Hear, ActionEventKind.ButtonPressed, Jump);
        Press(pad, Jump, true);
        module.UnInit();
        Press(pad, Jump, false);
        // Nothing was added: the first release came while input was off, the next press after its
        // delegate was removed, and the last release after UnInit, although its delegate had not
        // been removed.
        Assert.Equal([Jump, Fire], heard);
    }

    static Joystick Add(int id, Guid instance)
    {
        var joystick = new Joystick(new(id, ControllerKind.Joystick, default, "Twin Pad", instance));
        InputixDevices.Add(joystick);
        return joystick;
    }

    /// <summary>Actions lie on the buttons from 4 on.</summary>
    static void Press(Joystick pad, int action, bool isDown)
    {
        // The buttons must match those that Start gives out: Fire lies on 4, Jump on 5 and Duck on
        // 6. The step afterwards lets the game work through the event before the caller looks.
        Input.Push(new(InputKind.PadButton, pad.Id, 3 + action, isDown ? 1 : 0, 0));
        EngineHost.Step(0.02f);
    }

    /// <summary>
    /// Each call adds another store to the node and makes it the current one; the node takes them
    /// all along when Dispose destroys it.
    /// </summary>
    void Start(params int[] actions)
    {
        store = node.AddComponent<ZInputInputixDataStore>();
        InputixDevices.Start([.. actions.Select(action => new ActionElement { Action = action, Element = 3 + action })], mapping, store);
    }
}
