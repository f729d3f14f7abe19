namespace COM.Corvane.SDK;

/// <summary>The way to the publisher's library on one kind of system.</summary>
public interface CorvaneIBridge
{
    void Register(string serviceClzName, string serviceImplName);
    void Call(CorvaneCommand command);

    /// <param name="action">Hears the answers, on the main thread.</param>
    void Call(CorvaneCommand command, Action<CorvaneResult> action);
}
