/*
 * Decides when controller data is stored or loaded, while the methods it calls do the work. The
 * Save and Load overrides here ask MaySave or MayLoad first, which log a warning if the store is
 * disabled. The controller events check isEnabled themselves and stay silent. Joystick assignments
 * need care with order: stored ones must be read before the present ones are written over them,
 * which the two private flags watch over. Keep and Find are the way to the character's local data.
 */
using DAraz;
using Inputix;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>
/// Keeps in the character's local data what players changed of their controllers, and who holds which. The keys that players choose in
/// the settings are not here: they belong to <see cref="InputConfigService"/>.
/// </summary>
public sealed partial class ZInputInputixDataStore : UserDataStore
{
    const string thisScriptName = "ZInputDataStore", logPrefix = "Inputix: ";

    [SerializeField] string inputixMapActionVersion = "0.0.1";
    [SerializeField] bool isEnabled = true;
    [SerializeField] bool loadDataOnStart = false;
    [SerializeField] bool loadJoystickAssignments = true;
    [SerializeField] bool loadKeyboardAssignments = true;
    [SerializeField] bool loadMouseAssignments = true;
    [SerializeField] string savetabKeyPrefix = "InputixSaveData";
    [SerializeField] bool allowImpreciseJoystickAssignmentMatching = true;

    /// <summary>
    /// While this is true, a joystick that connects does not cause the assignments to be stored, so
    /// those waiting to be loaded stay as they are.
    /// </summary>
    bool deferredJoystickAssignmentLoadPending;
    /// <summary>
    /// Set at the start if stored data was asked for and a joystick is there, otherwise when the
    /// first one connects. It keeps later connections from starting the deferred load again.
    /// </summary>
    bool wasJoystickEverDetected;

    public string InputixMapActionVersion => inputixMapActionVersion;
    public bool IsEnabled { get => isEnabled; set => isEnabled = value; }

    /// <summary>Otherwise nothing that was stored takes the place of what is in use when the game starts.</summary>
    public bool LoadDataOnStart { get => loadDataOnStart; set => loadDataOnStart = value; }

    public bool LoadJoystickAssignments { get => loadJoystickAssignments; set => loadJoystickAssignments = value; }
    public bool LoadKeyboardAssignments { get => loadKeyboardAssignments; set => loadKeyboardAssignments = value; }
    public bool LoadMouseAssignments { get => loadMouseAssignments; set => loadMouseAssignments = value; }
    public string SavetabKeyPrefix { get => savetabKeyPrefix; set => savetabKeyPrefix = value; }

    /// <summary>
    /// One of the three kinds is enough, as the assignments are stored together.
    /// </summary>
    bool loadControllerAssignments => loadKeyboardAssignments || loadMouseAssignments || loadJoystickAssignments;

    public override void Save()
    {
        if (MaySave())
            SaveAll();
    }

    public override void SaveControllerData(int playerId, ControllerKind controllerKind, int controllerId)
    {
        if (MaySave())
            SaveControllerDataNow(playerId, controllerKind, controllerId);
    }

    public override void SaveControllerData(ControllerKind controllerKind, int controllerId)
    {
        if (MaySave())
            SaveControllerDataNow(controllerKind, controllerId);
    }

    public override void SavePlayerData(int playerId)
    {
        if (MaySave())
            SavePlayerDataNow(playerId);
    }

    public override void SaveInputBehavior(int playerId, int behaviorId)
    {
        if (MaySave())
            SaveInputBehaviorNow(playerId, behaviorId);
    }

    public override void Load()
    {
        if (MayLoad())
            LoadAll();
    }

    public override void LoadControllerData(int playerId, ControllerKind controllerKind, int controllerId)
    {
        if (MayLoad())
            LoadControllerDataNow(playerId, controllerKind, controllerId);
    }

    public override void LoadControllerData(ControllerKind controllerKind, int controllerId)
    {
        if (MayLoad())
            LoadControllerDataNow(controllerKind, controllerId);
    }

    public override void LoadPlayerData(int playerId)
    {
        if (MayLoad())
            LoadPlayerDataNow(playerId);
    }

    public override void LoadInputBehavior(int playerId, int behaviorId)
    {
        if (MayLoad())
            LoadInputBehaviorNow(playerId, behaviorId);
    }

    protected override void OnInitialize()
    {
        // Leaving here keeps wasJoystickEverDetected false, but the deferred load does not start
        // later either, since it asks for loadDataOnStart too.
        if (!loadDataOnStart)
            return;
        Load();
        if (!loadControllerAssignments || InputixDevices.Joysticks.Count == 0)
            return;
        // The load above has already dealt with the joysticks present, so the next one to connect
        // must not start the deferred load.
        wasJoystickEverDetected = true;
        SaveControllerAssignments();
    }

    protected override void OnControllerConnected(ControllerIdentifier controller)
    {
        if (!isEnabled || controller.Kind != ControllerKind.Joystick)
            return;
        // Maps and calibration of the joystick come back at each connection, even if
        // loadDataOnStart is off.
        LoadJoystickData(controller.Id);
        // Must stand before the save below, which a pending load holds back. With both settings on
        // and no joystick at the start, the first to connect starts the routine; the second finds
        // wasJoystickEverDetected true and goes straight to the save.
        if (loadDataOnStart && loadJoystickAssignments && !wasJoystickEverDetected)
            StartRoutine(LoadJoystickAssignmentsDeferred());
        if (loadJoystickAssignments && !deferredJoystickAssignmentLoadPending)
            SaveControllerAssignments();
        // Set last, because the check for the deferred load needs the value from before this
        // connection.
        wasJoystickEverDetected = true;
    }

    /// <summary>
    /// Stores the joystick's data while it is still connected: SaveJoystickData looks for the
    /// players who hold it and for the joystick itself.
    /// </summary>
    protected override void OnControllerPreDisconnect(ControllerIdentifier controller)
    {
        if (isEnabled && controller.Kind == ControllerKind.Joystick)
            SaveJoystickData(controller.Id);
    }

    /// <summary>
    /// Runs for a controller of any kind, once it is gone, so that the stored assignments no longer
    /// count it.
    /// </summary>
    protected override void OnControllerDisconnected(ControllerIdentifier controller)
    {
        if (isEnabled && loadControllerAssignments)
            SaveControllerAssignments();
    }

    bool MaySave() => Is("save any data.");
    bool MayLoad() => Is("load any data.");

    /// <summary>
    /// The argument ends the sentence of the warning, as in "Inputix: ZInputDataStore is disabled
    /// and will not save any data."
    /// </summary>
    bool Is(string work)
    {
        if (!isEnabled)
            ZDebug.LogWarning($"{logPrefix}{thisScriptName} is disabled and will not {work}");
        return isEnabled;
    }

    /// <summary>
    /// Sets the value in the local data only; writing it out takes a call of
    /// LocalUserDataManager.Save.
    /// </summary>
    static void Keep(string key, string value) => LocalUserDataManager.SetString(LocalUserDataManager.LocalUserDataType.Character, key, value);

    /// <summary>Null for what was never stored.</summary>
    static string? Find(string key) =>
        LocalUserDataManager.Contains(LocalUserDataManager.LocalUserDataType.Character, key) ? LocalUserDataManager.GetString(LocalUserDataManager.LocalUserDataType.Character, key) : null;
}
