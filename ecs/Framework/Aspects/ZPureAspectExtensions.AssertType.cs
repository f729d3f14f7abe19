using System.Diagnostics;

namespace Orvex.ZGame.Pure;

partial class ZPureAspectExtensions
{
    [Conditional("DEBUG")]
    public static void AssertType<T, TExpected1>() =>
        Assert(typeof(T), typeof(TExpected1));

    [Conditional("DEBUG")]
    public static void AssertType<T, TExpected1, TExpected2>() =>
        Assert(typeof(T), typeof(TExpected1), typeof(TExpected2));

    [Conditional("DEBUG")]
    public static void AssertType<T, TExpected1, TExpected2, TExpected3>() =>
        Assert(typeof(T), typeof(TExpected1), typeof(TExpected2), typeof(TExpected3));

    [Conditional("DEBUG")]
    public static void AssertType<T, TExpected1, TExpected2, TExpected3, TExpected4>() =>
        Assert(typeof(T), typeof(TExpected1), typeof(TExpected2), typeof(TExpected3), typeof(TExpected4));

    [Conditional("DEBUG")]
    public static void AssertType<T, TExpected1, TExpected2, TExpected3, TExpected4, TExpected5>() =>
        Assert(typeof(T), typeof(TExpected1), typeof(TExpected2), typeof(TExpected3), typeof(TExpected4), typeof(TExpected5));

    static void Assert(Type type, params Type[] expected)
    {
        if (!expected.Contains(type))
            throw new InvalidOperationException($"Type {type.FullName} mismatch. Expected: {string.Join(", ", expected.Select(e => e.FullName))}");
    }
}
