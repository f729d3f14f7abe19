/*
 * One row for an identity provider: SetCellType must come first, since RefreshState looks for that
 * type among the user's providers and writes the result into the label that IsLinked reads back.
 */
using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>An identity provider, and whether the account is known there.</summary>
public sealed class CorvaneLinkThirdCell : CorvaneUIBase
{
    const string Linked = "Linked", Link = "Link";

    [SerializeField] SdfText leftIcon = null!;
    [SerializeField] SdfText nameText = null!;
    [SerializeField] SdfText statusText = null!;
    [SerializeField] Button button = null!;
    CorvaneLoginType cellType;

    /// <summary>
    /// The label itself is the state, so text and answer cannot differ; translating it would break
    /// this test.
    /// </summary>
    public bool IsLinked => statusText.text == Linked;

    public void SetCellType(CorvaneLoginType type, Action onTap)
    {
        cellType = type;
        button.OnClick.AddListener(() => onTap());
        nameText.text = CorvaneLangueUtil.NameOf(type) ?? nameText.text;
        leftIcon.text = nameText.text is [var first, ..] ? first.ToString() : "";
    }

    /// <summary>
    /// Providers are listed as enum numbers in text form, hence the cast. A null user or list
    /// counts as not linked.
    /// </summary>
    public void RefreshState(CorvaneUserModel? umd) => statusText.text = umd?.boundProviders?.Contains(((int)cellType).ToString()) == true ? Linked : Link;
}
