using VeltEngine;

namespace Orvex;

/// <summary>
/// Work that a script starts and does not wait for: its callback gets the result, or the other one whatever ended the work
/// before, a cancellation too. Both run on the main thread.
/// </summary>
public static class ScriptTasks
{
    /// <param name="onException">Without it failures are logged.</param>
    public static void Deliver<T>(this VeltTask<T> task, Action<T>? onDone, Action<Exception>? onException)
    {
        Run(task, onDone).Deliver(null, onException);

        static async VeltTask Run(VeltTask<T> task, Action<T>? onDone)
        {
            var result = await task;
            await VeltTask.ToMainThread();
            onDone?.Invoke(result);
        }
    }

    /// <inheritdoc cref="Deliver{T}"/>
    public static void Deliver(this VeltTask task, Action? onDone, Action<Exception>? onException)
    {
        Run(task, onDone, onException).Forget();

        static async VeltTask Run(VeltTask task, Action? onDone, Action<Exception>? onException)
        {
            try
            {
                await task;
                await VeltTask.ToMainThread();
                onDone?.Invoke();
            }
            catch (Exception e) when (onException != null)
            {
                await VeltTask.ToMainThread();
                onException(e);
            }
        }
    }
}
