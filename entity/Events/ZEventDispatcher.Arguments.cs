/*
 * Carries the arguments of one event, none to four, in a struct that knows which handler class
 * takes them. Suit must have accepted a handler before Pass gets it: Suit compares the exact
 * class, and Pass relies on that when it casts with Unsafe.As, which checks nothing at run time.
 */
using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

partial class ZEventDispatcher
{
    /// <summary>What an event is told with.</summary>
    interface IArguments
    {
        /// <summary>Whether handlers of this class take these arguments.</summary>
        bool Suit(ZEventHandlerCloneable handler);

        /// <summary>
        /// With a handler of another class no exception would come from the cast; OnFire would run
        /// on an object of the wrong type.
        /// </summary>
        void Pass(ZEventHandlerCloneable handler);
    }

    readonly struct Arguments : IArguments
    {
        public bool Suit(ZEventHandlerCloneable handler) => handler.GetType() == typeof(ZEventHandler);

        public void Pass(ZEventHandlerCloneable handler) => Unsafe.As<ZEventHandler>(handler).OnFire();
    }

    readonly struct Arguments<T>(T a) : IArguments
    {
        /// <summary>
        /// No conversions apply: Arguments&lt;int&gt; does not suit a ZEventHandler&lt;long&gt;,
        /// although an int fits into a long.
        /// </summary>
        public bool Suit(ZEventHandlerCloneable handler) => handler.GetType() == typeof(ZEventHandler<T>);

        public void Pass(ZEventHandlerCloneable handler) => Unsafe.As<ZEventHandler<T>>(handler).OnFire(a);
    }

    readonly struct Arguments<T1, T2>(T1 a1, T2 a2) : IArguments
    {
        public bool Suit(ZEventHandlerCloneable handler) => handler.GetType() == typeof(ZEventHandler<T1, T2>);

        public void Pass(ZEventHandlerCloneable handler) => Unsafe.As<ZEventHandler<T1, T2>>(handler).OnFire(a1, a2);
    }

    readonly struct Arguments<T1, T2, T3>(T1 a1, T2 a2, T3 a3) : IArguments
    {
        public bool Suit(ZEventHandlerCloneable handler) => handler.GetType() == typeof(ZEventHandler<T1, T2, T3>);

        public void Pass(ZEventHandlerCloneable handler) => Unsafe.As<ZEventHandler<T1, T2, T3>>(handler).OnFire(a1, a2, a3);
    }

    readonly struct Arguments<T1, T2, T3, T4>(T1 a1, T2 a2, T3 a3, T4 a4) : IArguments
    {
        public bool Suit(ZEventHandlerCloneable handler) => handler.GetType() == typeof(ZEventHandler<T1, T2, T3, T4>);

        public void Pass(ZEventHandlerCloneable handler) => Unsafe.As<ZEventHandler<T1, T2, T3, T4>>(handler).OnFire(a1, a2, a3, a4);
    }
}
