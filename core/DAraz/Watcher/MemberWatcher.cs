/*
 * Passes an event's value to the init or change handler once its type is found to fit T; a wrong
 * type throws even without a handler.
 */
namespace DAraz.ZWatcher;

/// <summary>Watches one value.</summary>
public sealed class MemberWatcher<T> : Watcher
{
    internal Action<T>? ChangeHandler { get; set; }

    internal Action<T>? InitHandler { get; set; }

    public override void OnInit<T1>(T1 value) => Call(InitHandler, value);

    public override void OnChange<T1>(T1 value) => Call(ChangeHandler, value);

    public override void OnInit(object? value) => CallUntyped(InitHandler, value);

    public override void OnChange(object? value) => CallUntyped(ChangeHandler, value);

    static void Call<T1>(Action<T>? handler, T1 value)
    {
        // Static types must be equal, as Cast verifies nothing. A null of type T passes.
        if (typeof(T1) != typeof(T))
            throw Mismatch(typeof(T1), typeof(T));
        handler?.Invoke(Cast<T1, T>(value));
    }

    static void CallUntyped(Action<T>? handler, object? value)
    {
        // Here null throws, while an object of a derived class is accepted.
        if (value is not T expected)
            throw Mismatch(value?.GetType(), typeof(T));
        handler?.Invoke(expected);
    }
}
