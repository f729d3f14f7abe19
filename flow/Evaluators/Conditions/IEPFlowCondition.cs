/*
 * Lets a flow ask whether a condition holds without knowing its kind.
 */
namespace Weftwright.Logic;

public partial interface IEPFlowCondition
{
    bool CheckCondition();
}
