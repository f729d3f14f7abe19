/*
 * Makes a row of the children by naming the axis along which LinearLayoutGroup adds sizes up and
 * shares out room.
 */
namespace VeltEngine.UI;

public class HorizontalLayoutGroup : LinearLayoutGroup { private protected override Axis Along => Axis.Horizontal; }
