/*
 * Represents one player, joining their controllers, their maps and the callbacks that receive
 * action events.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class Player
{
    public int Id => throw null!;
    public string Name => throw null!;
    public PlayerControllers Controllers => throw null!;
    public PlayerMaps Maps => throw null!;
    /// <summary>
    /// Keep the delegate passed here, because RemoveDelegate is given only the callback, without
    /// loop, kind or action.
    /// </summary>
    public void AddDelegate(Action<ActionEvent> cb, UpdateLoop loop, ActionEventKind t, int action = -1, object[]? args = null) => throw null!;
    public void RemoveDelegate(Action<ActionEvent> cb) => throw null!;
    public void ClearDelegates() => throw null!;
}
