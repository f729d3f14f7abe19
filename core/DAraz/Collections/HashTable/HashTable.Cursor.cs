using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public abstract partial class HashTable<TKey, TValue>
{
    /// <summary>The way of every enumerator through the entries. It fails once the table has changed.</summary>
    internal struct Cursor(HashTable<TKey, TValue> table)
    {
        readonly int version = table.version_;
        int index;

        /// <returns>The next entry in use, a null reference at the end.</returns>
        public ref Entry Next()
        {
            CheckVersion();
            var count = table.count_;
            while ((uint)index < (uint)count)
            {
                ref var entry = ref table.entries_![index++];
                if (entry.hashCode >= 0)
                    return ref entry;
            }
            index = count + 1;
            return ref Unsafe.NullRef<Entry>();
        }

        public void Reset()
        {
            CheckVersion();
            index = 0;
        }

        /// <summary>For the untyped enumerators, which refuse an item before the first and after the last.</summary>
        public readonly void CheckCurrent()
        {
            if (index == 0 || index == table.count_ + 1)
                throw new InvalidOperationException();
        }

        readonly void CheckVersion()
        {
            if (version != table.version_)
                throw new InvalidOperationException();
        }
    }
}
