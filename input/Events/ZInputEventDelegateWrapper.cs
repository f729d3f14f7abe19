/*
 * Holds one registered callback with its action id, kind and arguments, in objects that are used
 * again. ZInputEventModule rents a wrapper, registers its Handler with the player, and on removal
 * unregisters the same Handler before recycling.
 */
using DAraz.Pool;
using Inputix;

namespace Orvex.ZInput;

/// <summary>Stands between the devices and somebody who hears of an action, while input is enabled.</summary>
public sealed class ZInputEventDelegateWrapper : IObjPooled
{
    static readonly ZObjectPool<ZInputEventDelegateWrapper> pool_ = new(static () => new ZInputEventDelegateWrapper(), 0, 0);

    /// <summary>The same each time: it is found by it again.</summary>
    public readonly Action<ActionEvent> Handler;

    ZInputEventDelegateWrapper() => Handler = Invoke;

    public Action<ActionEvent>? Action { get; set; }

    /// <summary>-1 for every action.</summary>
    public int ActionId { get; set; }

    public ActionEventKind InputActionEventType { get; set; }
    public object[]? Arguments { get; set; }

    public static ZInputEventDelegateWrapper Rent(Action<ActionEvent> action, int actionId, ActionEventKind type, object[]? arguments)
    {
        var wrapper = pool_.Rent();
        (wrapper.Action, wrapper.ActionId, wrapper.InputActionEventType, wrapper.Arguments) = (action, actionId, type, arguments);
        return wrapper;
    }

    public static void Return(ref ZInputEventDelegateWrapper? wrapper) => pool_.Return(ref wrapper);

    public void Invoke(ActionEvent eventData)
    {
        // Checked at each event, so switching input off mutes callbacks without unregistering
        // them. With ActionId 5 only events of action 5 pass.
        if (ZInputManager.Instance.Enabled && (ActionId == -1 || ActionId == eventData.Action))
            Action?.Invoke(eventData);
    }

    /// <summary>
    /// Nothing to prepare, as Rent sets all four properties itself.
    /// </summary>
    public void OnRent() { }

    /// <summary>
    /// An idle wrapper must not keep the callback's objects alive.
    /// </summary>
    public void OnRecycle() => (Action, ActionId, InputActionEventType, Arguments) = (null, 0, default, null);

    public void Recycle() => pool_.Recycle(this);
}
