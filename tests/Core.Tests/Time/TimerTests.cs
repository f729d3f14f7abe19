/*
 * Pins down the timing rules of ZTimer, a wheel that turns only when Update is called with a
 * number of ticks. Schedule returns a token that Cancel takes by reference; callbacks run inside
 * Update, where wheel.Now shows the tick being worked on. The tests compare firing ticks and order
 * with worked-out values or with a plain list, and go on to timers that repeat, throw or replace
 * themselves, a stopped wheel, memory held by cancelled timers and use from other threads.
 */
using System.Runtime.CompilerServices;
using DAraz.Timer;

namespace Core.Tests;

public class TimerTests
{
    [Theory]
    [InlineData(0, 1)]      // nothing falls due in the tick that schedules it
    [InlineData(1, 1)]
    [InlineData(24, 24)]    // first slot of the lowest level
    [InlineData(255, 255)]
    [InlineData(256, 256)]  // first one that has to come down a level
    [InlineData(280, 280)]  // due in the very tick that brings it down
    [InlineData(64_536, 64_536)]
    [InlineData(100_000, 100_000)]
    [InlineData(17_000_000, 17_000_000)]
    public void Timer_fires_in_its_tick(ulong delay, ulong expected)
    {
        var wheel = new ZTimer(1000);
        var fired = 0ul;
        wheel.Schedule(() => fired = wheel.Now - 1000, delay);
        // One tick short of the due time nothing may fire. The second Update goes far past it, yet
        // Now inside the callback is the due tick, so fired shows the exact delay.
        wheel.Update(expected - 1);
        Assert.Equal(0ul, fired);
        wheel.Update(1000);
        Assert.Equal(expected, fired);
    }

    [Fact]
    public void Any_mix_of_timers_fires_as_a_sorted_list_would()
    {
        var random = new Random(1);
        var wheel = new ZTimer(123_456_789_000);
        var expected = new List<(ulong Due, int Id)>();
        var fired = new List<(ulong Due, int Id)>();
        var tokens = new Dictionary<int, ulong>();
        for (var id = 0; id < 20_000; id++)
        {
            // The upper bound is a random power of two, so short delays come up as well as long
            // ones. Zero is left out, because it would fire one tick later than the list expects.
            var delay = (ulong)random.Next(1, 1 << random.Next(1, 20));
            expected.Add((wheel.Now + delay, id));
            tokens[id] = wheel.Schedule(n => fired.Add((wheel.Now, n)), id, delay);
            if (random.Next(3) == 0)
            {
                var victim = random.Next(id + 1);
                var token = tokens[victim];
                wheel.Cancel(ref token);
                Assert.Equal(0ul, token);
                // The victim may have fired already, so only a timer still to come leaves the
                // list. Cancel cleared just the local copy of the token, so an old token can be
                // cancelled again later.
                expected.RemoveAll(e => e.Id == victim && e.Due > wheel.Now);
            }
            if (random.Next(10) == 0)
                wheel.Update((ulong)random.Next(300));
        }
        wheel.Update(1 << 20);
        Assert.Equal(expected.Order(), fired.Order());
        Assert.Equal(fired.Select(f => f.Due).Order(), fired.Select(f => f.Due));
    }

    [Fact]
    public void Within_a_tick_the_newest_fires_first_and_those_from_above_before_all()
    {
        var wheel = new ZTimer();
        var order = "";
        wheel.Schedule(() => order += "a", 512);
        wheel.Schedule(() => order += "b", 512);
        // a and b lie 512 ticks ahead and start on a higher level; c and d, twelve ahead, go
        // straight to the lowest. In tick 512 the first pair runs before the second, newest first
        // in both.
        wheel.Update(500);
        wheel.Schedule(() => order += "c", 12);
        wheel.Schedule(() => order += "d", 12);
        wheel.Update(12);
        Assert.Equal("badc", order);
    }

    [Fact]
    public void Repeating_timer_keeps_its_token_until_it_is_cancelled()
    {
        var wheel = new ZTimer();
        var ticks = new List<ulong>();
        var token = wheel.Schedule((from, text) => ticks.Add(wheel.Now + (ulong)(from + text.Length)), 1, "ab", 50, 100);
        wheel.Update(300);
        Assert.Equal([53, 153, 253], ticks);
        wheel.Cancel(ref token);
        Assert.Equal(0ul, token);
        wheel.Update(300);
        Assert.Equal(3, ticks.Count);
    }

    [Fact]
    public void A_callback_may_replace_its_own_timer()
    {
        var wheel = new ZTimer();
        var calls = "";
        ulong token = 0;
        token = wheel.Schedule(_ =>
        {
            calls += "a";
            // The timer is cancelled while it runs, so it must not be rearmed afterwards: a at 10,
            // then b at 20 and 30.
            wheel.Cancel(ref token);
            token = wheel.Schedule(_ => calls += "b", 0, 10, 10);
        }, 0, 10, 10);
        wheel.Update(35);
        Assert.Equal("abb", calls);
    }

    [Fact]
    public void A_crowded_tick_is_finished_by_the_next_update()
    {
        var wheel = new ZTimer();
        var fired = new List<int>();
        for (var i = 0; i < 300; i++)
            wheel.Schedule(fired.Add, i, 10);
        var last = 0ul;
        wheel.Schedule(() => last = wheel.Now, 15);

        // The update stops after 256 callbacks of tick 10, having fired 299 down to 44, and Now
        // stays at 10. The ticks still owed are kept, so Update(0) fires the other 44 and goes on
        // to 20.
        wheel.Update(20);
        Assert.Equal(Enumerable.Range(44, 256).Reverse(), fired);
        Assert.Equal(10ul, wheel.Now);
        wheel.Update(0);
        Assert.Equal(300, fired.Count);
        Assert.Equal((20ul, 15ul), (wheel.Now, last));
    }

    [Fact]
    public void A_callback_that_throws_stops_nothing()
    {
        var wheel = new ZTimer();
        var calls = 0;
        // Throws at ticks 1, 2 and 3 and so adds 3; the timer below adds 10, and the null callback
        // is accepted.
        wheel.Schedule(() => { calls++; throw new InvalidOperationException("expected by a test"); }, 1, 1);
        wheel.Schedule(() => calls += 10, 2);
        wheel.Schedule(null, 2);
        wheel.Update(3);
        Assert.Equal(13, calls);
    }

    [Fact]
    public void A_stopped_wheel_does_nothing()
    {
        var wheel = new ZTimer(5);
        var calls = 0;
        var token = wheel.Schedule(() => calls++, 1, 1);
        Assert.Equal((1ul, 2ul), (token, wheel.Schedule((_, _, _, _) => calls++, 1, 2, 3, 4, 2)));
        // Due in the same tick as the first timer but scheduled later, so it fires first and stops
        // the wheel before calls can grow.
        wheel.Schedule((_, _, _) => wheel.UnInit(), 1, 2, 3, 1);
        wheel.Update(5);
        Assert.Equal((0, false, 0ul), (calls, wheel.IsInited, wheel.Now));
        Assert.Equal(0ul, wheel.Schedule(() => calls++, 1));
        Assert.Equal(0ul, wheel.Schedule(_ => calls++, 1, 1));
        wheel.Cancel(ref token);
        Assert.Equal(1ul, token);
    }

    [Fact]
    public void Timers_that_outlive_a_million_others_can_still_be_cancelled()
    {
        var wheel = new ZTimer();
        var calls = "";
        var cancelled = wheel.Schedule(() => calls += "a", 2_000_000);
        wheel.Schedule(() => calls += "b", 2_000_000);
        var repeating = wheel.Schedule(() => calls += "c", 1_500_000, 1_000_000);
        // 1.1 million timers come and go while three wait. Now is then 1,100,000, so the next
        // update reaches 3,100,000 and passes c at 1.5 million, b at 2 million and c again at 2.5
        // million.
        for (var i = 0; i < 1_100; i++)
        {
            for (var j = 0; j < 1_000; j++)
                wheel.Schedule(null, (ulong)j);
            wheel.Update(1_000);
        }
        wheel.Cancel(ref cancelled);
        wheel.Update(2_000_000);
        wheel.Cancel(ref repeating);
        wheel.Update(2_000_000);
        Assert.Equal("cbc", calls);
    }

    [Fact]
    public void Cancelled_timers_do_not_pile_up()
    {
        var wheel = new ZTimer();
        var data = ScheduleAndCancel(wheel, 1000);
        GC.Collect();
        Assert.InRange(data.Count(d => d.IsAlive), 0, 70);
        wheel.Update(20_000);
        GC.Collect();
        Assert.DoesNotContain(data, d => d.IsAlive);
        // Without this the wheel itself could be collected, and the check above would pass for the
        // wrong reason.
        GC.KeepAlive(wheel);
    }

    /// <summary>
    /// Not inlined, so that no local in the test's own frame keeps the last array alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static List<WeakReference> ScheduleAndCancel(ZTimer wheel, int count)
    {
        var data = new List<WeakReference>();
        for (var i = 0; i < count; i++)
        {
            var value = new byte[10];
            data.Add(new(value));
            var token = wheel.Schedule(_ => { }, value, 1_000_000_000);
            wheel.Cancel(ref token);
        }
        return data;
    }

    [Fact]
    public void Other_threads_schedule_and_cancel_while_the_wheel_turns()
    {
        const int Threads = 6, PerThread = 20_000;
        var wheel = new ZTimer();
        var fired = new int[Threads * PerThread];
        var cancelled = new bool[Threads * PerThread];
        var late = 0;
        var busy = Threads;
        var workers = Enumerable.Range(0, Threads).Select(thread => new Thread(() =>
        {
            var random = new Random(thread);
            for (var i = thread * PerThread; i < (thread + 1) * PerThread; i++)
            {
                var delay = (ulong)random.Next(600);
                var before = wheel.Now;
                var window = new ulong[] { before + delay, ulong.MaxValue };
                var token = wheel.Schedule((n, due) =>
                {
                    fired[n]++;
                    if (wheel.Now < due[0] || wheel.Now > Volatile.Read(ref due[1]))
                        Interlocked.Increment(ref late);
                }, i, window, delay);
                // The latest allowed tick is known only once Schedule has returned, so the window
                // starts with an open end. Delay 0 counts as 1, since it fires in the next tick.
                Volatile.Write(ref window[1], wheel.Now + Math.Max(delay, 1));
                if (i % 3 == 0)
                {
                    cancelled[i] = true;
                    wheel.Cancel(ref token);
                }
            }
            Interlocked.Decrement(ref busy);
        })).ToList();
        workers.ForEach(w => w.Start());
        while (Volatile.Read(ref busy) > 0)
            wheel.Update(1);
        // Delays stay below 600 ticks, so 2000 more empty the wheel. A cancelled timer may have
        // fired before its Cancel, hence at most once below.
        for (var i = 0; i < 2000; i++)
            wheel.Update(1);

        Assert.Equal(0, late);
        for (var i = 0; i < fired.Length; i++)
            Assert.True(cancelled[i] ? fired[i] <= 1 : fired[i] == 1, $"timer {i} fired {fired[i]} times");
    }
}
