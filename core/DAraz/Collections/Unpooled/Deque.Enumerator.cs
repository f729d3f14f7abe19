using System.Collections;

public sealed partial class Deque<T>
{
    /// <summary>Walks from head to tail and fails once the queue has changed.</summary>
    public struct Enumerator : IEnumerator<T>
    {
        const int NotStarted = -1, Ended = -2;

        readonly Deque<T> deque;
        readonly int version;
        int index = NotStarted;
        T? current;

        internal Enumerator(Deque<T> deque)
        {
            this.deque = deque;
            version = deque.version;
        }

        public readonly T Current => index switch
        {
            NotStarted => throw new InvalidOperationException("enumerator not started"),
            Ended => throw new InvalidOperationException("enumerator has ended"),
            _ => current!,
        };

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            CheckVersion();
            if (index == Ended)
                return false;
            if (++index == deque.count)
            {
                Dispose();
                return false;
            }
            current = deque.items[(deque.head + index) % deque.items.Length];
            return true;
        }

        public void Reset()
        {
            CheckVersion();
            index = NotStarted;
            current = default;
        }

        public void Dispose()
        {
            index = Ended;
            current = default;
        }

        readonly void CheckVersion()
        {
            if (version != deque.version)
                throw new InvalidOperationException("do not change deque when enumerating");
        }
    }
}
