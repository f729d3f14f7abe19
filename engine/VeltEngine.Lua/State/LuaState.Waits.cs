/*
 * Lets script coroutines wait on engine time. StartWait turns the request into a wait object and
 * starts a routine on the bound component, which calls the script's resume function afterwards.
 */
using System.Collections;

namespace VeltEngine.Lua;

public sealed partial class LuaState
{
    VeltBehaviour? waitHost;

    /// <summary>The component whose routines resume waiting script coroutines. They end with it.</summary>
    public void BindWaits(VeltBehaviour host) => waitHost = host;

    /// <summary>Script side: wait(kind, value, resume).</summary>
    int StartWait(LuaStack stack)
    {
        if (!waitHost)
            throw new InvalidOperationException("there is nothing that scripts could wait on");
        object? wait = stack.ReadString(1) switch
        {
            "seconds" => new WaitForSeconds(stack.Read<float>(2)),
            "fixed" => new WaitForFixedUpdate(),
            "frame end" => new WaitForEndOfFrame(),
            _ => stack.Read<object?>(2),
        };
        // Resume takes over the function handle and disposes it after the call.
        waitHost!.StartRoutine(Resume(wait, stack.Read<LuaFunction>(3)));
        return 0;
    }

    /// <summary>
    /// The state may close during the wait, so it is checked before calling.
    /// </summary>
    static IEnumerator Resume(object? wait, LuaFunction resume)
    {
        yield return wait;
        using (resume)
            if (resume.State.IsOpen)
                resume.Call();
    }
}
