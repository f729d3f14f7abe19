/*
 * Walks a list by index and compares the version noted at the start with the list's own on each
 * step. While they match and elements remain, MoveNext copies the next one; otherwise MoveNextRare
 * throws for a change or marks the end.
 */
using System.Collections;

namespace DAraz.Pool.Collections;

public sealed partial class ZList<T>
{
    /// <summary>Walks a list and fails once the list has changed.</summary>
    public struct Enumerator : IEnumerator<T>
    {
        readonly ZList<T> list;
        int index;
        readonly int version;
        T? current;

        internal Enumerator(ZList<T> list)
        {
            this.list = list;
            version = list.version_;
        }

        public readonly T Current => current!;

        readonly object? IEnumerator.Current =>
            index == 0 || index == list.size_ + 1 ? throw new InvalidOperationException() : current;

        public bool MoveNext()
        {
            var walked = list;
            if (version == walked.version_ && (uint)index < (uint)walked.size_)
            {
                current = walked.items_[index++];
                return true;
            }
            return MoveNextRare();
        }

        bool MoveNextRare()
        {
            CheckVersion();
            // With 3 elements the index is 3 on the last one and becomes 4 here, which is how the
            // untyped Current tells the two apart.
            index = list.size_ + 1;
            current = default;
            return false;
        }

        public void Reset()
        {
            CheckVersion();
            index = 0;
            current = default;
        }

        public readonly void Dispose() { }

        readonly void CheckVersion()
        {
            if (version != list.version_)
                throw new InvalidOperationException();
        }
    }
}
