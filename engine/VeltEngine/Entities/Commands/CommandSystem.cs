namespace VeltEngine.Entities;

/// <summary>Carries out, at its own place in the frame, what others recorded since its last update.</summary>
public class CommandSystem : EntitySystem
{
    readonly List<CommandBuffer> pending = [];
    readonly Stack<CommandBuffer> free = new();

    /// <summary>It is played back in the order of creation, and must not be kept.</summary>
    public CommandBuffer CreateBuffer()
    {
        var buffer = free.TryPop(out var old) ? old : new(Store);
        pending.Add(buffer);
        return buffer;
    }

    protected override void OnUpdate()
    {
        foreach (var buffer in pending)
        {
            buffer.Playback();
            free.Push(buffer);
        }
        pending.Clear();
    }
}
