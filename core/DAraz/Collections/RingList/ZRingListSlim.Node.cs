namespace DAraz.Pool.Collections;

public sealed partial class ZRingListSlim<T>
{
    /// <summary>The base of every element. It stands in one list at a time.</summary>
    public class Node
    {
        internal Node? Next;
        internal Node? Prev;

        public void UnlinkIfLinked()
        {
            if (Next != null)
                Unlink();
        }

        public void Unlink()
        {
            Next!.Prev = Prev;
            Prev!.Next = Next;
            Next = Prev = null;
        }
    }
}
