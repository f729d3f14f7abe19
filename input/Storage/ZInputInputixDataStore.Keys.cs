/*
 * Builds the text keys under which the store keeps its entries. They start with savetabKeyPrefix;
 * those bound to a player add the name, and controller maps add type, category, layout and
 * hardware in a form set by keyVersion. Loading asks for map keys from the newest version down, so
 * the text made for an old version must not change, or what lies under it is no longer found.
 */
using Inputix;

namespace Orvex.ZInput;

// Under which names things are stored.
public sealed partial class ZInputInputixDataStore
{
    const string savetabKeySuffix_controllerAssignments = "ControllerAssignments";

    // Older clients told the same makes apart in other ways; what they stored is still found.
    const int controllerMapSTKeyVersion_original = 0;
    /// <summary>
    /// From here on a joystick's key ends with its place among those of the same make.
    /// </summary>
    const int controllerMapSTKeyVersion_includeDuplicateJoystickIndex = 1;
    /// <summary>
    /// From here on the key states its version and puts the hardware's Guid before its text.
    /// </summary>
    const int controllerMapSTKeyVersion_supportDisconnectedControllers = 2;
    /// <summary>
    /// FindNewest counts down from this to 0, so versions must be numbered without gaps.
    /// </summary>
    const int controllerMapSTKeyVersion = 2;

    string savetabKey_controllerAssignments => $"{savetabKeyPrefix}_{savetabKeySuffix_controllerAssignments}";

    /// <summary>
    /// The name identifies the player, not the id: under a new name, earlier entries are not found.
    /// </summary>
    string GetBaseSavetabKey(Player player) => $"{savetabKeyPrefix}|playerName={player.Name}";

    string GetControllerMapSavetabKey(Player player, ControllerIdentifier controller, int category, int layout, int keyVersion) =>
        $"{GetBaseSavetabKey(player)}|dataType=ControllerMap{GetControllerMapSavetabKeyCommonSuffix(player, controller, category, layout, keyVersion)}";

    string GetControllerMapKnownActionIdsSavetabKey(Player player, ControllerIdentifier controller, int category, int layout, int keyVersion) =>
        $"{GetBaseSavetabKey(player)}|dataType=ControllerMap_KnownActionIds{GetControllerMapSavetabKeyCommonSuffix(player, controller, category, layout, keyVersion)}";

    string GetInputBehaviorSavetabKey(Player player, int behaviorId) => $"{GetBaseSavetabKey(player)}|dataType=InputBehavior|id={behaviorId}";

    /// <summary>
    /// Neither player nor instance is part of this key, so joysticks of the same make share one
    /// calibration.
    /// </summary>
    string GetJoystickCalibrationMapSavetabKey(Joystick joystick) =>
        $"{savetabKeyPrefix}|dataType=CalibrationMap|controllerType={joystick.Kind}|hardwareIdentifier={joystick.Identifier.Hardware}|hardwareGuid={joystick.Identifier.HardwareType}";

    /// <summary>
    /// For a joystick with a hardware Guid, version 0 gives type, category, layout, identifier and
    /// Guid; version 1 adds the duplicate index; version 2 opens with kv=2 and leaves the
    /// identifier out.
    /// </summary>
    static string GetControllerMapSavetabKeyCommonSuffix(Player player, ControllerIdentifier controller, int category, int layout, int keyVersion)
    {
        var (isJoystick, isNew) = (controller.Kind == ControllerKind.Joystick, keyVersion >= controllerMapSTKeyVersion_supportDisconnectedControllers);
        var key = isNew ? $"|kv={keyVersion}" : "";
        key += $"|controllerMapType={GetControllerMapType(controller.Kind)}|categoryId={category}|layoutId={layout}";
        if (isNew)
            key += $"|hardwareGuid={controller.HardwareType}";
        // New keys name the hardware's text only where no Guid can tell devices apart.
        if (!isNew || controller.HardwareType == default)
            key += $"|hardwareIdentifier={controller.Hardware}";
        // Same part as above but in its old position; keys are compared as whole texts, so the
        // order counts.
        if (!isNew && isJoystick)
            key += $"|hardwareGuid={controller.HardwareType}";
        if (isJoystick && keyVersion >= controllerMapSTKeyVersion_includeDuplicateJoystickIndex)
            key += $"|duplicate={GetDuplicateIndex(player, controller)}";
        return key;
    }

    /// <summary>
    /// These names are part of stored keys and must stay as they are.
    /// </summary>
    static string GetControllerMapType(ControllerKind kind) => kind switch
    {
        ControllerKind.Keyboard => "KeyboardMap",
        ControllerKind.Mouse => "MouseMap",
        ControllerKind.Joystick => "JoystickMap",
        ControllerKind.Custom => "CustomControllerMap",
        _ => throw new ArgumentOutOfRangeException(nameof(kind), $"{logPrefix}Unknown ControllerType {kind}"),
    };

    /// <summary>How many of the same make the player holds before this one.</summary>
    static int GetDuplicateIndex(Player player, ControllerIdentifier controller)
    {
        // A controller that is not connected cannot be placed among the others and counts as the
        // first.
        if (InputixDevices.Find(controller.Kind, controller.Id) == null)
            return 0;
        // With ids 4, 7 and 9 of one make in this order, 9 gets 2. If the player does not hold the
        // controller, the loop never breaks and all of that make are counted.
        var count = 0;
        foreach (var other in player.Controllers.All)
        {
            if (!IsSameMake(other.Identifier, controller))
                continue;
            if (other.Id == controller.Id)
                break;
            count++;
        }
        return count;
    }

    /// <summary>
    /// Joysticks with a Guid are compared by it alone; those without one need equal hardware text,
    /// as do the other kinds.
    /// </summary>
    static bool IsSameMake(ControllerIdentifier a, ControllerIdentifier b) =>
        a.Kind == b.Kind && (b.Kind != ControllerKind.Joystick || a.HardwareType == b.HardwareType)
        && (b.Kind == ControllerKind.Joystick && b.HardwareType != default || a.Hardware == b.Hardware);
}
