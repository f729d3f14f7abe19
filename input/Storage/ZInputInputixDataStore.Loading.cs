/*
 * Reads stored data and lays it onto the live players and joysticks. LoadAll goes from assignments
 * to each player's behaviors and maps and then to calibration; narrower methods do the same for
 * one player, controller or joystick. Maps pass through LoadControllerMap, which takes the newest
 * stored version, parses it and adds defaults for newer actions. The counts add up on the way
 * back, with 0 for a missing player or device or for data that is not there.
 */
using System.Globalization;
using Inputix;

namespace Orvex.ZInput;

// Each tells how many things it found.
public sealed partial class ZInputInputixDataStore
{
    /// <summary>First who holds what: maps belong to what a player holds.</summary>
    int LoadAll() =>
        (loadControllerAssignments && LoadControllerAssignmentsNow() ? 1 : 0)
        + InputixDevices.Players.Sum(LoadPlayerDataNow) + InputixDevices.Joysticks.Sum(LoadJoystickCalibrationData);

    int LoadPlayerDataNow(int playerId) => InputixDevices.GetPlayer(playerId) is { } player ? LoadPlayerDataNow(player) : 0;

    int LoadPlayerDataNow(Player player)
    {
        var count = player.Behaviors.Sum(behavior => LoadInputBehaviorNow(player, behavior));
        // Keyboard and mouse are looked up under id 0, joysticks under their own ids.
        count += LoadControllerMaps(player, ControllerKind.Keyboard, 0) + LoadControllerMaps(player, ControllerKind.Mouse, 0);
        return count + player.Controllers.Joysticks.Sum(joystick => LoadControllerMaps(player, ControllerKind.Joystick, joystick.Id));
    }

    /// <summary>
    /// Maps belong to a player, calibration to the joystick itself, so the latter loads even when
    /// the player is unknown.
    /// </summary>
    int LoadControllerDataNow(int playerId, ControllerKind controllerKind, int controllerId) =>
        (InputixDevices.GetPlayer(playerId) is { } player ? LoadControllerMaps(player, controllerKind, controllerId) : 0) + LoadControllerDataNow(controllerKind, controllerId);

    int LoadControllerDataNow(ControllerKind controllerKind, int controllerId) =>
        InputixDevices.Find(controllerKind, controllerId) is Joystick joystick ? LoadJoystickCalibrationData(joystick) : 0;

    /// <summary>
    /// Each holder gets their own maps, while calibration is loaded once: two holders with one
    /// stored map each, plus calibration, make 3.
    /// </summary>
    int LoadJoystickData(int joystickId) =>
        InputixDevices.Players.Where(player => player.Controllers.Contains(ControllerKind.Joystick, joystickId)).Sum(player => LoadControllerMaps(player, ControllerKind.Joystick, joystickId))
        + LoadControllerDataNow(ControllerKind.Joystick, joystickId);

    int LoadControllerMaps(Player player, ControllerKind controllerKind, int controllerId)
    {
        if (InputixDevices.Find(controllerKind, controllerId) is not { } controller)
            return 0;
        var count = 0;
        // Tries each assignable category with each layout of this kind. Three categories and two
        // layouts make six lookups, and pairs without a stored map are passed over.
        foreach (var category in InputixDevices.Mapping.Categories)
            foreach (var layout in InputixDevices.Mapping.Layouts)
                if (category.UserAssignable && layout.Kind == controllerKind && LoadControllerMap(player, controller.Identifier, category.Id, layout.Id) is { } map)
                {
                    player.Maps.Add(map);
                    count++;
                }
        return count;
    }

    /// <summary>
    /// Only returns the map; adding it to the player is left to the caller, as LoadControllerMaps
    /// does.
    /// </summary>
    public override ControllerMap? LoadControllerMap(int playerId, ControllerIdentifier controller, int category, int layout) =>
        InputixDevices.GetPlayer(playerId) is { } player ? LoadControllerMap(player, controller, category, layout) : null;

    ControllerMap? LoadControllerMap(Player player, ControllerIdentifier controller, int category, int layout)
    {
        // Missing or empty text, or XML from which no map comes, gives null, and the player's
        // present map stays untouched.
        if (FindNewest(version => GetControllerMapSavetabKey(player, controller, category, layout, version)) is not { Length: > 0 } xml || ControllerMap.FromXml(controller, xml) is not { } map)
            return null;
        AddDefaultMappingsForNewActions(map, GetControllerMapKnownActionIds(player, controller, category, layout));
        return map;
    }

    /// <summary>
    /// Ids are stored with commas between them, and pieces that are no number are skipped: "3,8,x"
    /// gives 3 and 8. Nothing stored gives an empty list.
    /// </summary>
    List<int> GetControllerMapKnownActionIds(Player player, ControllerIdentifier controller, int category, int layout)
    {
        List<int> ids = [];
        foreach (var piece in (FindNewest(version => GetControllerMapKnownActionIdsSavetabKey(player, controller, category, layout, version)) ?? "").Split(','))
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out var id))
                ids.Add(id);
        return ids;
    }

    static string? FindNewest(Func<int, string> keyOf)
    {
        // The first text found wins, even an empty one, so an older entry counts only while no
        // newer one exists.
        for (var version = controllerMapSTKeyVersion; version >= controllerMapSTKeyVersion_original; version--)
            if (Find(keyOf(version)) is { } text)
                return text;
        return null;
    }

    /// <summary>Actions that did not exist when the map was stored get their usual places, where these are still free.</summary>
    static void AddDefaultMappingsForNewActions(ControllerMap map, List<int> knownActionIds)
    {
        // An empty list means that the known actions were not recorded. Going on would make every
        // action look new and bring back defaults the player had removed.
        if (knownActionIds.Count == 0 || InputixDevices.Mapping.GetDefaultMap(map.Controller, map.Category, map.Layout) is not { } usual)
            return;
        // With actions 1 to 5 and 1, 2, 3 known, only 4 and 5 are added. An element that conflicts
        // with the stored map is left out, so the player's own choice wins.
        var added = InputixDevices.Actions.Except(knownActionIds).ToHashSet();
        foreach (var element in usual.Elements)
            if (added.Contains(element.Action) && !map.Conflicts(element))
                map.Create(element);
    }

    int LoadInputBehaviorNow(int playerId, int behaviorId) =>
        InputixDevices.GetPlayer(playerId) is { } player && player.Behaviors.FirstOrDefault(behavior => behavior.Id == behaviorId) is { } found ? LoadInputBehaviorNow(player, found) : 0;

    /// <summary>
    /// Counts only when Import accepts the text.
    /// </summary>
    int LoadInputBehaviorNow(Player player, InputBehavior behavior) => Find(GetInputBehaviorSavetabKey(player, behavior.Id)) is { Length: > 0 } xml && behavior.Import(xml) ? 1 : 0;

    /// <summary>
    /// The entry is shared by the make, so each connected joystick of it imports and counts the
    /// same text.
    /// </summary>
    int LoadJoystickCalibrationData(Joystick joystick) => Find(GetJoystickCalibrationMapSavetabKey(joystick)) is { } xml && joystick.Calibration.Import(xml) ? 1 : 0;
}
