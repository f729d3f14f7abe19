/*
 * Gives each IEventHandler callback an empty virtual body, so a subclass overrides only what it
 * needs. Messages handed back after sending are dropped here; a subclass that reuses them must
 * override both OnSendMsg and OnSendErr.
 */
namespace Quilmet.ZNet;

/// <summary>Ignores all events, for handlers that care about few.</summary>
public class EventHandlerAdpater : IEventHandler
{
    public virtual void OnStarted(IConnection conn) { }

    public virtual void OnStopped(IConnection conn, ZNetError err) { }

    public virtual void OnOpened(IConnection conn) { }

    public virtual void OnClosed(IConnection conn) { }

    public virtual void OnRecvMsg(IConnection conn, IMessage msg) { }

    public virtual void OnSendMsg(IConnection conn, IMessage msg) { }

    public virtual void OnRecvErr(IConnection conn, IMessage? msg, ZNetError err) { }

    public virtual void OnSendErr(IConnection conn, IMessage msg, ZNetError err) { }
}
