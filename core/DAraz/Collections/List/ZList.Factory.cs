namespace DAraz.Pool.Collections;

/// <summary>Rents and returns lists without naming their element type.</summary>
public static class ZList
{
    public static void Rent<T>(out ZList<T> list, int capacity = 8, bool recyclePooledObj = false) =>
        list = ZList<T>.Rent(capacity, recyclePooledObj);

    public static void Return<T>(ref ZList<T>? list) => ZList<T>.Return(ref list);
}
