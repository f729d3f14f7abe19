/*
 * Builds a delegate that does in compiled code what StoredClass.Copy does by reflection, which
 * switches to it once a class has been copied often enough. Compile casts both objects once, then
 * assigns field after field with the expression that Copy picks for its kind.
 */
using System.Linq.Expressions;

namespace VeltEngine;

/// <summary>Turns the list of a class's stored fields into code that copies them.</summary>
static class CopierCompiler
{
    public static Action<object, object> Compile(StoredClass type)
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        // Typed variables spare a cast per field. For a structure, target would be an unboxed copy
        // and the writes lost, so only classes may come here.
        var source = Expression.Variable(type.Type);
        var target = Expression.Variable(type.Type);
        List<Expression> steps =
        [
            Expression.Assign(source, Expression.Convert(from, type.Type)),
            Expression.Assign(target, Expression.Convert(to, type.Type)),
            .. type.Fields.Select(f => Expression.Assign(Expression.Field(target, f.Info), Copy(f, Expression.Field(source, f.Info)))),
        ];
        return Expression.Lambda<Action<object, object>>(Expression.Block(typeof(void), [source, target], steps), from, to).Compile();
    }

    /// <summary>
    /// Other kinds go through StoredType.Copy, which takes and returns object, hence the casts on
    /// both sides.
    /// </summary>
    static Expression Copy(StoredField field, Expression value) => field.Type.Kind switch
    {
        StoredKind.Value => value,
        StoredKind.Reference => Expression.Convert(Expression.Call(typeof(StoredReference), nameof(StoredReference.Follow), null, value), value.Type),
        _ => Expression.Convert(
            Expression.Call(Expression.Constant(field.Type), nameof(StoredType.Copy), null, Expression.Convert(value, typeof(object))), value.Type),
    };
}
