/*
 * Sets the contract for loading and saving what players changed, from everything down to a single
 * behaviour or map. InputixManager finds the store on its own object and calls OnInitialize from
 * its Start, after the devices were started in Awake. From then on InputixDevices reports each
 * gamepad that comes or goes.
 */
using VeltEngine;

namespace Inputix;

/// <summary>Keeps what players changed. It lies beside the <see cref="InputixManager"/>, which tells it of controllers.</summary>
public abstract class UserDataStore : VeltBehaviour
{
    public abstract void Load();
    public abstract void LoadControllerData(int playerId, ControllerKind controllerKind, int controllerId);
    public abstract void LoadControllerData(ControllerKind controllerKind, int controllerId);
    public abstract void LoadPlayerData(int playerId);
    public abstract void LoadInputBehavior(int playerId, int behaviorId);

    public abstract void Save();
    public abstract void SaveControllerData(int playerId, ControllerKind controllerKind, int controllerId);
    public abstract void SaveControllerData(ControllerKind controllerKind, int controllerId);
    public abstract void SavePlayerData(int playerId);
    public abstract void SaveInputBehavior(int playerId, int behaviorId);

    public abstract void SaveControllerMap(int playerId, ControllerMap? map);
    /// <summary>
    /// Null means there is no map to give.
    /// </summary>
    public abstract ControllerMap? LoadControllerMap(int playerId, ControllerIdentifier controller, int category, int layout);

    protected internal abstract void OnInitialize();
    /// <summary>
    /// Comes after automatic assignment, so the gamepad may already have a player.
    /// </summary>
    protected internal abstract void OnControllerConnected(ControllerIdentifier controller);

    /// <summary>Its players still hold it.</summary>
    protected internal abstract void OnControllerPreDisconnect(ControllerIdentifier controller);

    /// <summary>
    /// By now the gamepad is out of the device list and taken from all players, so only the
    /// identifier is left to go by.
    /// </summary>
    protected internal abstract void OnControllerDisconnected(ControllerIdentifier controller);
}
