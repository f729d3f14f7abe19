namespace Utility;

/// <summary>A callback of the system that scripts keep and run.</summary>
public sealed class ToLuaAction(Action? action_)
{
    public void Invoke() => action_?.Invoke();
}
