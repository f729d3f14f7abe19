using System.Numerics;

namespace DAraz.Timer;

// Everything here is called under the lock.
public sealed partial class ZTimer
{
    const int TokensPerWord = 64;
    const int Words = 1 << 14;

    /// <summary>A bit for each of the latest million tokens: set while the timer lives.</summary>
    readonly ulong[] recent_ = new ulong[Words];

    /// <summary>The living timers whose bits are in use again.</summary>
    readonly HashSet<ulong> old_ = [];

    ulong tokenSerial_;
    int live_;

    ref ulong WordOf(ulong token) => ref recent_[token / TokensPerWord % Words];

    static ulong BitOf(ulong token) => 1ul << (int)(token % TokensPerWord);

    bool IsRecent(ulong token) => tokenSerial_ / TokensPerWord - token / TokensPerWord < Words;

    bool IsLive(ulong token) => IsRecent(token) ? (WordOf(token) & BitOf(token)) != 0 : old_.Contains(token);

    ulong BeginLife()
    {
        var token = ++tokenSerial_;
        ref var word = ref WordOf(token);
        if (token % TokensPerWord == 0)
            for (; word != 0; word &= word - 1)
                old_.Add(token - Words * TokensPerWord + (ulong)BitOperations.TrailingZeroCount(word));
        word |= BitOf(token);
        live_++;
        return token;
    }

    bool EndLife(ulong token)
    {
        if (IsRecent(token))
        {
            ref var word = ref WordOf(token);
            if ((word & BitOf(token)) == 0)
                return false;
            word &= ~BitOf(token);
        }
        else if (!old_.Remove(token))
        {
            return false;
        }
        live_--;
        return true;
    }
}
