namespace VeltEngine;

/// <summary>Tells all active behaviours, enabled or not, what happens to the program.</summary>
static class ApplicationEvents
{
    public static void Focus(bool focused) => Tell(LifeEvents.OnApplicationFocus, focused);
    public static void Pause(bool paused) => Tell(LifeEvents.OnApplicationPause, paused);
    public static void Quit() => Tell(LifeEvents.OnApplicationQuit, true);

    static void Tell(LifeEvents life, bool on)
    {
        foreach (var behaviour in VeltObject.FindAll<VeltBehaviour>())
            if (behaviour)
                VeltBehaviour.Call(behaviour, life, on);
    }
}
