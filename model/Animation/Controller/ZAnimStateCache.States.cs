/*
 * Wraps playing states so that they can be rented from a pool, kept by a cache and given back once
 * idle. Keep ties a state to its cache and starts a timer, Use notes the latest request, and Check
 * recycles the state when it has gone unused and no longer plays. OnRecycle undoes these ties. A
 * mix rents a clip state for each of its clips; these are not kept by the cache themselves, so
 * they have no timer and go back with their mix.
 */
using DAraz.Pool;
using DAraz.Timer;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// Bodies ask for states and give them up all the time, a blinking eye every few seconds: one body's serve the next.
partial class ZAnimStateCache
{
    /// <summary>A state, and when it was last asked for.</summary>
    public abstract class StateData : IObjPooled
    {
        readonly ZTimerCallback0 check;
        ZAnimStateCache? cache;
        object? key;
        ulong timer, lastUse;

        private protected StateData() => check = Check;

        public abstract PlayState State { get; }

        internal PlayState Keep(ZAnimStateCache cache, object key)
        {
            (this.cache, this.key) = (cache, key);
            timer = ZTimer.GloabalTimer.Schedule(check, RECYCLE_STATE_CACHE_INTERVAL);
            return Use();
        }

        internal PlayState Use()
        {
            lastUse = ZTimer.GloabalTimer.Now;
            return State;
        }

        public void OnRent() { }

        public virtual void OnRecycle()
        {
            ZTimer.GloabalTimer.Cancel(ref timer);
            State.AttachTo(null);
            // Has to come while cache is still set. The clips inside a mix have no cache, hence
            // the null check.
            cache?.Forget(State);
            (State.Key, State.Speed, State.OnEnd, State.NormalizedEndTime) = (null, 1, null, 1);
            (cache, key) = (null, null);
        }

        public abstract void Recycle();

        void Check()
        {
            var unused = ZTimer.GloabalTimer.Now - lastUse;
            // Kept at 0 and last used at 3000, a state is checked at 5000 with 2000 unused, and
            // again 3000 later. One long unused but still active or not stopped waits a full 5000
            // more.
            if (unused < RECYCLE_STATE_CACHE_INTERVAL || State.IsActive || !State.IsStopped)
            {
                timer = ZTimer.GloabalTimer.Schedule(check, unused < RECYCLE_STATE_CACHE_INTERVAL ? RECYCLE_STATE_CACHE_INTERVAL - unused : RECYCLE_STATE_CACHE_INTERVAL);
                return;
            }
            // Removed first, as OnRecycle clears the cache and the key that are needed here.
            cache!.stateCacheDict_.Remove(key!);
            Recycle();
        }
    }

    /// <summary>Plays one clip.</summary>
    public sealed class ZClipStateData : StateData
    {
        readonly ClipPlayState state = new();
        bool ownsClip;

        public override PlayState State => state;

        /// <param name="ownsClip">the clip is lent, and stays as long as the state</param>
        public static ZClipStateData Rent(AnimationClip clip, bool ownsClip = false)
        {
            // The clip stands as Key, by which Place knows a clip asked for by name;
            // GetOrCreateTransitionState puts the transition there instead.
            var data = ZObjectPool<ZClipStateData>.Shared.Rent();
            (data.state.Clip, data.state.Key, data.ownsClip) = (clip, clip, ownsClip);
            if (ownsClip)
                ZAnimClipManager.Instance.RetainClip(clip);
            return data;
        }

        public override void OnRecycle()
        {
            base.OnRecycle();
            // Pairs with RetainClip in Rent, and has to come while state.Clip still names the
            // clip.
            if (ownsClip)
                ZAnimClipManager.Instance.ReleaseClip(state.Clip);
            state.Clip = null;
        }

        public override void Recycle() => ZObjectPool<ZClipStateData>.Shared.Recycle(this);
    }

    /// <summary>Plays several clips in step.</summary>
    sealed class MixStateData<T> : StateData where T : MixPlayState, new()
    {
        readonly List<ZClipStateData> clips = [];

        public T Mix { get; } = new();

        public override PlayState State => Mix;

        public static MixStateData<T> Rent(AnimationClip?[] animations, float[] speeds)
        {
            var data = ZObjectPool<MixStateData<T>>.Shared.Rent();
            for (var i = 0; i < animations.Length; i++)
            {
                var clip = ZClipStateData.Rent(animations[i]!);
                // Missing speeds count as 1: with three clips and speeds 1 and 0.8, the third
                // plays at 1.
                clip.State.Speed = i < speeds.Length ? speeds[i] : 1;
                data.Mix.SetChild(i, clip.State);
                data.clips.Add(clip);
            }
            return data;
        }

        public override void OnRecycle()
        {
            base.OnRecycle();
            foreach (var clip in clips)
                clip.Recycle();
            clips.Clear();
        }

        public override void Recycle() => ZObjectPool<MixStateData<T>>.Shared.Recycle(this);
    }
}
