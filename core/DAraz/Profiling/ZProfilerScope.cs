namespace DAraz;

/// <summary>Marks a measured stretch of code. The client is built without a profiler, so it costs nothing and records nothing.</summary>
public readonly struct ZProfilerScope : IDisposable
{
    public static Nothing Used() => default;

    public static Nothing Create(int methodIndex) => default;

    public static Nothing Create(string methodName) => default;

    public static Nothing CreateNoTryFinally(int methodIndex) => default;

    public static Nothing CreateNoTryFinally(string methodName) => default;

    public static void NewFrame(int frame)
    {
    }

    public void Dispose()
    {
    }

    public readonly struct Nothing : IDisposable
    {
        public void Dispose()
        {
        }
    }
}
