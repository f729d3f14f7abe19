/*
 * One payment method in a list of choices. The cell does not select itself on a tap: it calls
 * onTap, and the dialog then tells each cell the chosen type, which the cell compares with its
 * own.
 */
using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

public sealed class CorvanePaymentCell : CorvaneUIBase
{
    [SerializeField] SdfText logoImg = null!;
    [SerializeField] Image selImg = null!;
    [SerializeField] Button button = null!;
    CorvaneWebPaymentType cellType;

    public void SetCellType(CorvaneWebPaymentType type, Action onTap)
    {
        cellType = type;
        logoImg.text = type.ToString();
        // No mark until the dialog names the selected type.
        selImg.Enabled = false;
        button.OnClick.AddListener(() => onTap());
    }

    public void SetSelectedType(CorvaneWebPaymentType type) => selImg.Enabled = type == cellType;
}
