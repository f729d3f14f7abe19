namespace Magic;

static class EditorOrder
{
    /// <summary>Lists with gaps are a fault of the editor, which has to hear of it.</summary>
    public static T Existing<T>(T? other) where T : class => other ?? throw new InvalidOperationException("比较异常");
}
