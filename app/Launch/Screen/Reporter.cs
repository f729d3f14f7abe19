using System.Collections.Concurrent;
using VeltEngine;
using VeltEngine.Sdft;

namespace Orvex.Launch;

/// <summary>The end of the log over all else, for those who work on the game. F8 shows and hides it.</summary>
public sealed class Reporter : VeltBehaviour
{
    const string Template = "tmplets/Reporter";
    const int MostLines = 30, LongestLine = 180;

    [SerializeField] Scenode panel_ = null!;
    [SerializeField] SdfText text_ = null!;
    readonly ConcurrentQueue<string> lines_ = new();
    volatile bool isNew_;

    public static void Open() => DontDestroyOnLoad(Instantiate(BuiltIn.Load<Scenode>(Template) ?? throw new FileNotFoundException($"{Template} is missing.")));

    protected override void OnEnable() => Application.LogReceivedThreaded += Note;

    protected override void OnDisable() => Application.LogReceivedThreaded -= Note;

    protected override void Update()
    {
        if (Input.GetKeyDown(KeyCode.F8))
            panel_.SetActive(!panel_.ActiveSelf);
        if (!isNew_ || !panel_.ActiveSelf)
            return;
        isNew_ = false;
        text_.text = string.Join('\n', lines_);
    }

    void Note(LogKind kind, string message, string stack)
    {
        var line = message.Split('\n', 2)[0];
        lines_.Enqueue($"{kind}: {(line.Length > LongestLine ? line[..LongestLine] : line)}");
        while (lines_.Count > MostLines)
            lines_.TryDequeue(out _);
        isNew_ = true;
    }
}
