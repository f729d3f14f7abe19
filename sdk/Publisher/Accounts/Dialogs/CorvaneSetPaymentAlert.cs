/*
 * Lets the player choose between two payment methods and stores the choice at the tap, without a
 * confirm button. SetSelectedType moves the mark in both cells and saves.
 */
using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>How the player likes to pay.</summary>
public sealed class CorvaneSetPaymentAlert : CorvaneUIElement
{
    [SerializeField] SdfText titleTxt = null!;
    [SerializeField] CorvanePaymentCell paypalCell = null!;
    [SerializeField] CorvanePaymentCell mobapayCell = null!;
    [SerializeField] Button close = null!;

    protected override void Start()
    {
        titleTxt.text = CorvaneLangueUtil.GetLangStr("set_payment_title");
        paypalCell.SetCellType(CorvaneWebPaymentType.PayPal, () => SetSelectedType(CorvaneWebPaymentType.PayPal));
        mobapayCell.SetCellType(CorvaneWebPaymentType.MobaPay, () => SetSelectedType(CorvaneWebPaymentType.MobaPay));
        Set(close, null, CorvaneUIManager.Dismiss);
        // Must follow both SetCellType calls, which set the type to compare with and switch the
        // mark off. It also writes the stored value back unchanged.
        SetSelectedType(CorvaneStringUtil.GetWebPaymentType());
    }

    void SetSelectedType(CorvaneWebPaymentType type)
    {
        paypalCell.SetSelectedType(type);
        mobapayCell.SetSelectedType(type);
        CorvaneStringUtil.SetWebPaymentType(type);
    }
}
