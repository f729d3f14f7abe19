/*
 * Steps through the ring array of a queue from head_ until it meets tail_, and compares version
 * numbers to notice that the queue changed under the walk.
 */
using System.Collections;

namespace DAraz.Pool.Collections;

public sealed partial class ZQueue<T>
{
    /// <summary>Walks a queue from its oldest element. After the end it begins again.</summary>
    public struct ZQueueEnum : IEnumerator<T>
    {
        ZQueue<T>? queue_;
        int curIdx_ = -1;
        readonly int version_;

        internal ZQueueEnum(ZQueue<T> queue)
        {
            queue_ = queue;
            version_ = queue.version_;
        }

        /// <summary>
        /// Gives the default before the first step, after the end and once detached, instead of
        /// throwing.
        /// </summary>
        public readonly T Current => queue_ is { size_: > 0 } queue && curIdx_ >= 0 ? queue.array_[curIdx_] : default!;

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            // An empty or detached queue ends the walk before the version is looked at.
            if (queue_ is not { size_: > 0 } queue)
                return false;
            CheckVersion(queue);
            // The first step takes head_ without comparing it to tail_, because the two are equal
            // in a full queue too and the walk would end at once.
            if (curIdx_ < 0)
            {
                curIdx_ = queue.head_;
                return true;
            }
            Ring.MoveNext(queue.array_, ref curIdx_);
            if (curIdx_ != queue.tail_)
                return true;
            curIdx_ = -1;
            return false;
        }

        /// <summary>Detaches the enumerator: it yields nothing from here on.</summary>
        public void Reset()
        {
            if (queue_ != null)
                CheckVersion(queue_);
            queue_ = null;
            curIdx_ = -1;
        }

        public readonly void Dispose() { }

        readonly void CheckVersion(ZQueue<T> queue)
        {
            if (version_ != queue.version_)
                throw new InvalidOperationException();
        }
    }
}
