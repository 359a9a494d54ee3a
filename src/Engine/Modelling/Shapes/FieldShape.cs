using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A whole body as one solid of another: a hand next to a face, a boot over a trouser leg.</summary>
public sealed class FieldShape : Shape
{
    private readonly DistanceField _field;

    public FieldShape(DistanceField field)
    {
        _field = field;
        Blend = 0.001f;
        Low = field.Low;
        High = field.High;
    }

    public override float Distance(Vector3 place) => _field.Distance(place);
}
