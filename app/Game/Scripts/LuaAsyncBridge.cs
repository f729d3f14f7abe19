namespace Orvex;

/// <summary>
/// What scripts call of the system. Whatever takes time starts here, returns at once and calls back
/// (<see cref="ScriptTasks"/>). One file for each subject.
/// </summary>
public static partial class LuaAsyncBridge;
