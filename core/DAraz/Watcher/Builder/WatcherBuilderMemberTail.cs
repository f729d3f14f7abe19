/*
 * Keeps an init and a change handler for one value; CreateWatcher hands a new MemberWatcher the
 * handlers set by then, so setting another later leaves watchers already made untouched.
 */
namespace DAraz.ZWatcher;

public sealed class WatcherBuilderMemberTail<T>(List<PathPart> path) : WatcherBuilderTail(path)
{
    Action<T>? changeHandler;
    Action<T>? initHandler;

    public WatcherBuilderMemberTail<T> OnInit(Action<T>? handler)
    {
        initHandler = handler;
        return this;
    }

    public WatcherBuilderMemberTail<T> OnChange(Action<T>? handler)
    {
        changeHandler = handler;
        return this;
    }

    public override Watcher CreateWatcher() => new MemberWatcher<T> { ChangeHandler = changeHandler, InitHandler = initHandler };
}
