/*
 * Represents one event of one object while a script adds or removes handlers. Reader pushes a
 * ScriptEvent for the owner; Add and Remove change the subscription at once and return the same
 * object, which the script's assignment then passes to Writer. Writer only checks that the value
 * belongs to this event and throws otherwise.
 */
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>An event of an object as scripts write it: <c>object.Changed = object.Changed + handler</c>.</summary>
public sealed class ScriptEvent
{
    readonly object? owner;
    readonly EventInfo info;

    ScriptEvent(object? owner, EventInfo info) => (this.owner, this.info) = (owner, info);

    public Type HandlerType => info.EventHandlerType!;

    public ScriptEvent Add(Delegate handler)
    {
        info.AddEventHandler(owner, handler);
        return this;
    }

    public ScriptEvent Remove(Delegate handler)
    {
        info.RemoveEventHandler(owner, handler);
        return this;
    }

    internal static Invoker Reader(EventInfo info) => new CodeInvoker(stack =>
    {
        stack.Push(new ScriptEvent(Owner(stack, info), info));
        return 1;
    }) { Name = info.Name, HasSelf = !info.AddMethod!.IsStatic };

    /// <summary>Adding has already happened when the result is stored.</summary>
    internal static Invoker Writer(EventInfo info) => new CodeInvoker(stack =>
        stack.Read<ScriptEvent>(info.AddMethod!.IsStatic ? 1 : 2)?.info == info
            ? 0 : throw new ArgumentException($"to the event '{info.Name}' handlers are added with +")) { Name = info.Name, HasSelf = !info.AddMethod!.IsStatic };

    /// <summary>
    /// A static event has no owner; for others the object is the first argument.
    /// </summary>
    static object? Owner(LuaStack stack, EventInfo info) =>
        info.AddMethod!.IsStatic ? null : stack.ReadSelf(info.DeclaringType!);
}
