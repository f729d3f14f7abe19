/*
 * Registers callbacks with an Inputix player and keeps a wrapper for each, listed by action id, so
 * that they can be taken back. Init gives the player and comes before any adding; UnInit
 * unregisters the callbacks and recycles wrappers and lists. An action has a list only while it
 * has callbacks.
 */
using DAraz;
using DAraz.Pool.Collections;
using Inputix;

namespace Orvex.ZInput;

/// <summary>Tells of the actions of gamepads as the devices know them, before any binding of the player's.</summary>
public sealed class ZInputEventModule
{
    const int CallbacksOfAction = 8;

    readonly Dictionary<int, ZList<ZInputEventDelegateWrapper>> actionsEventCallbacks = [];
    Player? player_;

    public void Init(Player? player)
    {
        if (player == null)
            ZDebug.LogError("[ZInput] Player is null");
        // null is stored too: callbacks are then listed but registered nowhere.
        player_ = player;
    }

    public void UnInit()
    {
        foreach (var (_, callbacks) in actionsEventCallbacks)
        {
            foreach (var wrapper in callbacks)
                End(wrapper);
            callbacks.Recycle();
        }
        actionsEventCallbacks.Clear();
    }

    /// <param name="actionId">-1 for every action</param>
    public void AddInputEventDelegate(Action<ActionEvent>? callback, ActionEventKind type, int actionId, object[]? param = null)
    {
        if (callback == null)
        {
            ZDebug.LogError("AddInputEventDelegate callback is null");
            return;
        }
        if (!actionsEventCallbacks.TryGetValue(actionId, out var callbacks))
            actionsEventCallbacks.Add(actionId, callbacks = ZList<ZInputEventDelegateWrapper>.Rent(CallbacksOfAction));
        // Each call gets a wrapper of its own, so the same callback can be listed twice.
        var wrapper = ZInputEventDelegateWrapper.Rent(callback, actionId, type, param);
        callbacks.Add(wrapper);
        if (InputixDevices.IsReady)
            player_?.AddDelegate(wrapper.Handler, UpdateLoop.Update, type, actionId, param);
    }

    /// <summary>As often as it was added.</summary>
    public void RemoveInputEventDelegate(Action<ActionEvent>? callback, ActionEventKind type, int actionId)
    {
        if (callback == null)
        {
            ZDebug.LogError("AddInputEventDelegate callback is null");
            return;
        }
        if (!actionsEventCallbacks.TryGetValue(actionId, out var callbacks))
        {
            ZDebug.LogError("[ZInput] RemoveInputEventDelegate actionId does not exist: " + actionId);
            return;
        }
        // Only the list of this very id is searched, so removing under -1 leaves what was added
        // under 3. A callback added twice for the same type goes in one call. Backwards, since
        // RemoveAt moves the later entries.
        for (var i = callbacks.Count - 1; i >= 0; i--)
            if (callbacks[i].Action == callback && callbacks[i].InputActionEventType == type)
            {
                End(callbacks[i]);
                callbacks.RemoveAt(i);
            }
        if (callbacks.Count > 0)
            return;
        actionsEventCallbacks.Remove(actionId);
        callbacks.Recycle();
    }

    void End(ZInputEventDelegateWrapper wrapper)
    {
        // Comes before Recycle, because OnRecycle clears the type and action id needed here.
        player_?.RemoveDelegate(wrapper.Handler, UpdateLoop.Update, wrapper.InputActionEventType, wrapper.ActionId);
        wrapper.Recycle();
    }
}
