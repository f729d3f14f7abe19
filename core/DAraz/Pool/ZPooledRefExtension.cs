/*
 * Wraps a pooled object in a ZPooledRef bound to its present rental.
 */
namespace DAraz.Pool;

public static class ZPooledRefExtension
{
    public static ZPooledRef<T> PackAsRef<T>(this T pooledObj) where T : class, IObjPooled, IPooledRef => new(pooledObj);
}
