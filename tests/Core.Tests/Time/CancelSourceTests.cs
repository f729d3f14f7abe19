/*
 * Checks that a ZCancelSource token, a plain number, ends by release, by cancelling or with the
 * return of its source, and that repeated cancellations throw one shared exception. Token 0 counts
 * as cancelled from the start.
 */
using DAraz;

namespace Core.Tests;

public class CancelSourceTests
{
    [Fact]
    public void A_token_lives_until_it_is_released_or_its_source_ends_it()
    {
        var source = ZCancelSource.Rent();
        Assert.False(source.HasToken);
        uint released = source.CreateToken(), cancelled = source.CreateToken(), left = source.CreateToken();
        var never = ZCancelSource.NeverCancelToken;

        ZCancelSource.ReleaseToken(released);
        source.CancelToken(cancelled);
        Assert.Equal([true, true, true, false], new uint[] { 0, released, cancelled, left }.Select(ZCancelSource.IsCanceled));
        Assert.True(source.HasToken);

        // Returning the source ends the token it still holds and clears the variable; the
        // NeverCancelToken outlives this and lasts until it is released.
        ZCancelSource.Return(ref source!);
        Assert.Null(source);
        Assert.True(ZCancelSource.IsCanceled(left));
        Assert.False(ZCancelSource.IsCanceled(never));
        Assert.NotEqual(never, ZCancelSource.NeverCancelToken);
        ZCancelSource.ReleaseToken(never);
        Assert.True(ZCancelSource.IsCanceled(never));
    }

    [Fact]
    public async Task Cancelling_again_and_again_leaves_the_shared_exception_small()
    {
        static async Task Work(uint token)
        {
            await Task.Yield();
            ZCancelSource.EnsureNotCanceled(token);
        }

        var length = 0;
        for (var i = 0; i < 200; i++)
        {
            var e = await Assert.ThrowsAsync<ZCancelException>(() => Work(0));
            Assert.Same(ZCancelSource.CancelException, e);
            // The same object is thrown 200 times, so a trace that grew with the throws would pass
            // the limit.
            length = Math.Max(length, e.StackTrace!.Length);
        }
        Assert.True(length < 4000, $"{length} characters of stack trace");
    }
}
