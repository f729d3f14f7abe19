/*
 * Builds the answers' texts and ids on first use, in the order of options, and keeps them.
 */
namespace Weftwright.Logic;

public partial class EPFlowNodeDialogueOptionRes
{
    string?[]? texts;
    int[]? textIds;

    internal string?[] Texts => texts ??= [.. options!.Select(option => option.content)];

    internal int[] TextIds => textIds ??= [.. options!.Select(option => option.contentId)];
}
