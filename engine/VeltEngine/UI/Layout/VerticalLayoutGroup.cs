/*
 * Makes a column of the children: heights add up, and the widest child decides the width asked
 * for.
 */
namespace VeltEngine.UI;

public class VerticalLayoutGroup : LinearLayoutGroup { private protected override Axis Along => Axis.Vertical; }
