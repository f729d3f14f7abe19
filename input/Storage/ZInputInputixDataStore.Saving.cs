/*
 * Turns players' input behaviors, controller maps and joystick calibrations into XML texts and
 * hands them to Keep under keys made from their owner. Methods that take ids look up the player or
 * device first, and what is not found is passed over. The helpers that take a Player or Joystick
 * only fill entries, so SaveAll can run through all players and joysticks and call
 * LocalUserDataManager.Save a single time at the end.
 */
using Inputix;
using Orvex.Utility;

namespace Orvex.ZInput;

// Values reach the disk with the next save of all local data.
public sealed partial class ZInputInputixDataStore
{
    string? __allActionIdsString;

    /// <summary>
    /// Joined at the first use and then kept, so actions added later do not show up in it. An empty
    /// result is not kept: the next call joins again.
    /// </summary>
    string allActionIdsString => string.IsNullOrEmpty(__allActionIdsString) ? __allActionIdsString = string.Join(',', InputixDevices.Actions) : __allActionIdsString;

    void SaveAll()
    {
        foreach (var player in InputixDevices.Players)
            SavePlayerDataNow(player);
        foreach (var joystick in InputixDevices.Joysticks)
            SaveJoystickCalibrationData(joystick);
        if (loadControllerAssignments)
            SaveControllerAssignments();
        LocalUserDataManager.Save();
    }

    void SavePlayerDataNow(int playerId)
    {
        if (InputixDevices.GetPlayer(playerId) is { } player)
            SavePlayerDataNow(player);
        LocalUserDataManager.Save();
    }

    void SavePlayerDataNow(Player player)
    {
        foreach (var behavior in player.Behaviors)
            SaveInputBehaviorNow(player, behavior);
        SaveControllerMaps(player, _ => true);
    }

    /// <summary>
    /// The maps need a player who holds the controller. The calibration belongs to the joystick
    /// alone, so it is stored even if the player is unknown, and the call that does this also saves
    /// the local data.
    /// </summary>
    void SaveControllerDataNow(int playerId, ControllerKind controllerKind, int controllerId)
    {
        if (InputixDevices.GetPlayer(playerId) is { } player && player.Controllers.Contains(controllerKind, controllerId))
            SaveControllerMaps(player, controller => controller.Kind == controllerKind && controller.Id == controllerId);
        SaveControllerDataNow(controllerKind, controllerId);
    }

    void SaveControllerDataNow(ControllerKind controllerKind, int controllerId)
    {
        if (InputixDevices.Find(controllerKind, controllerId) is Joystick joystick)
            SaveJoystickCalibrationData(joystick);
        LocalUserDataManager.Save();
    }

    void SaveJoystickData(int joystickId)
    {
        foreach (var player in InputixDevices.Players)
            if (player.Controllers.Contains(ControllerKind.Joystick, joystickId))
                SaveControllerMaps(player, controller => controller.Kind == ControllerKind.Joystick && controller.Id == joystickId);
        if (InputixDevices.Find(ControllerKind.Joystick, joystickId) is Joystick joystick)
            SaveJoystickCalibrationData(joystick);
    }

    /// <summary>Those that players can change.</summary>
    void SaveControllerMaps(Player player, Func<ControllerIdentifier, bool> isWanted)
    {
        // A map whose category is unknown or not open to players is skipped, whatever the filter
        // says.
        foreach (var map in player.Maps.All)
            if (isWanted(map.Controller) && InputixDevices.Mapping.Categories.Any(category => category.Id == map.Category && category.UserAssignable))
                SaveControllerMap(player, map);
    }

    public override void SaveControllerMap(int playerId, ControllerMap? map)
    {
        if (map != null && InputixDevices.GetPlayer(playerId) is { } player)
            SaveControllerMap(player, map);
    }

    /// <summary>
    /// Two entries go together, with keys from the same player, controller, category, layout and
    /// key version: the map, and the ids of the actions that existed when it was stored. Change the
    /// parts of one key only together with the other.
    /// </summary>
    void SaveControllerMap(Player player, ControllerMap map)
    {
        Keep(GetControllerMapSavetabKey(player, map.Controller, map.Category, map.Layout, controllerMapSTKeyVersion), map.ToXml());
        Keep(GetControllerMapKnownActionIdsSavetabKey(player, map.Controller, map.Category, map.Layout, controllerMapSTKeyVersion), allActionIdsString);
    }

    void SaveInputBehaviorNow(int playerId, int behaviorId)
    {
        // An unknown player or behavior ends the call before anything is stored or saved.
        if (InputixDevices.GetPlayer(playerId) is not { } player || player.Behaviors.FirstOrDefault(behavior => behavior.Id == behaviorId) is not { } found)
            return;
        SaveInputBehaviorNow(player, found);
        LocalUserDataManager.Save();
    }

    void SaveInputBehaviorNow(Player player, InputBehavior behavior) => Keep(GetInputBehaviorSavetabKey(player, behavior.Id), behavior.ToXml());

    void SaveJoystickCalibrationData(Joystick joystick) => Keep(GetJoystickCalibrationMapSavetabKey(joystick), joystick.Calibration.ToXml());
}
