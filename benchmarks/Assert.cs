/// <summary>Stands for that of the tests whose stages are measured here.</summary>
static class Assert
{
    /// <summary>
    /// The other checks pass their condition on to this one, so each failure ends in an
    /// InvalidOperationException.
    /// </summary>
    public static void True(bool condition, string message = "a stage is not as it should be")
    {
        if (!condition)
            throw new InvalidOperationException(message);
    }

    public static void Fail(string message) => True(false, message);

    /// <summary>
    /// Compares by the type's own equality: two arrays with the same contents are not equal.
    /// </summary>
    public static void Equal<T>(T expected, T actual) => True(EqualityComparer<T>.Default.Equals(expected, actual), $"{actual} instead of {expected}");

    public static void False(bool condition) => True(!condition);
    public static void NotNull(object? value) => True(value is not null);
}
