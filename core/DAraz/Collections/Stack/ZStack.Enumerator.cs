/*
 * Walks the stack's array from size_ - 1 down to 0, with _index also serving as the state of the
 * walk, and throws when the stack's version has changed.
 */
using System.Collections;

namespace DAraz.Pool.Collections;

public sealed partial class ZStack<T>
{
    /// <summary>Walks a stack from the top down.</summary>
    public struct Enumerator : IEnumerator<T>
    {
        const int NotBegun = -2, Finished = -1;

        readonly ZStack<T> _stack;
        readonly int _version;
        int _index = NotBegun;
        T? currentElement;

        internal Enumerator(ZStack<T> stack)
        {
            _stack = stack;
            _version = stack.version_;
        }

        public readonly T Current => _index >= 0 ? currentElement! : throw new InvalidOperationException();

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            CheckVersion();
            if (_index == Finished)
                return false;
            // Three items give the indexes 2, 1, 0 and then -1, which is Finished. An empty stack
            // gets there on its first step.
            _index = _index == NotBegun ? _stack.size_ - 1 : _index - 1;
            currentElement = _index >= 0 ? _stack.array_[_index] : default;
            return _index >= 0;
        }

        public void Reset()
        {
            CheckVersion();
            _index = NotBegun;
            currentElement = default;
        }

        /// <summary>
        /// Further steps then return false and Current throws, though Reset can start the walk
        /// again.
        /// </summary>
        public void Dispose() => _index = Finished;

        readonly void CheckVersion()
        {
            if (_version != _stack.version_)
                throw new InvalidOperationException();
        }
    }
}
