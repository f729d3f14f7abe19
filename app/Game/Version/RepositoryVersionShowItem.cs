/*
 * Fills one row with the branch, commit, date and md5 of a repository as the client and the server
 * report them. The panel sets the two infos first and then calls RefershUI with the row's index.
 * Both labels are marked through the same two comparisons, so a difference turns red on both sides
 * at once.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Orvex.Version;

/// <summary>The row of a repository. What differs between client and server is red.</summary>
public sealed class RepositoryVersionShowItem : VeltBehaviour
{
    /// <summary>
    /// Commits are compared by this many leading characters, so a short id matches a long one:
    /// "a1b2c3d" and "a1b2c3d4e5" count as the same.
    /// </summary>
    const int COMMIT_BIT_NUM = 7;

    static readonly Color evenRow = new(0.5f, 0.5f, 0.5f, 0.8f), oddRow = new(0, 0, 0, 0.8f);

    public ERepositoryName RepositoryName;

    [field: SerializeField] public SdfText? TitleText { get; private set; }
    [SerializeField] SdfText? clientText_ = null;
    [SerializeField] SdfText? serverText_ = null;

    public RepositoryInfo? ClientInfo { get; set; }
    public RepositoryInfo? ServerInfo { get; set; }

    /// <summary>Also while one of both sides is unknown.</summary>
    public bool IsSameCommit => string.IsNullOrEmpty(ClientInfo?.commit) || string.IsNullOrEmpty(ServerInfo?.commit)
        || Begin(ClientInfo.commit).SequenceEqual(Begin(ServerInfo.commit));

    /// <summary>The client may name the installed digest behind its own.</summary>
    public bool IsSameMd5 => string.IsNullOrEmpty(ClientInfo?.md5) || string.IsNullOrEmpty(ServerInfo?.md5) || ClientInfo.md5.Contains(ServerInfo.md5);

    public void RefershUI(int index)
    {
        if (TryGetComponent<Image>(out var background))
            background!.color = index % 2 == 0 ? evenRow : oddRow;
        refreshText(clientText_, ClientInfo);
        refreshText(serverText_, ServerInfo);
    }

    void refreshText(SdfText? label, RepositoryInfo? info)
    {
        // A side without info keeps the text that its label already has.
        if (!label || info == null)
            return;
        var text = $"branch: {info.branch}\n{Mark($"commit: {info.commit}", IsSameCommit)}\ndate: {info.date}\n";
        label!.text = string.IsNullOrEmpty(info.md5) ? text : text + Mark($"md5: {info.md5}", IsSameMd5);
    }

    static string Mark(string text, bool isSame) => isSame ? text : $"<color=red>{text}</color>";

    /// <summary>
    /// Min keeps a commit of fewer than seven characters from throwing; it is compared at its whole
    /// length, so "a1b2" differs from "a1b2c3d".
    /// </summary>
    static ReadOnlySpan<char> Begin(string commit) => commit.AsSpan(0, Math.Min(commit.Length, COMMIT_BIT_NUM));
}
