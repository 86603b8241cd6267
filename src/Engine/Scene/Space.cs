namespace Quillmark.Engine;

/// <summary>
/// Vector and rotation functions: single precision and a fixed order of operations, so that every processor gets the same bits. Left-handed
/// axes, degrees, Euler order z, x, y.
/// </summary>
public static class Space
{
    public const float DegToRad = MathF.PI / 180f;
    public const float RadToDeg = 180f / MathF.PI;

    public static float Length(Vector3 v) => MathF.Sqrt(v.X * v.X + v.Y * v.Y + v.Z * v.Z);

    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    /// <summary>Returns a vector of length 1, or zero for a vector too short to have a direction.</summary>
    public static Vector3 Normalize(Vector3 v)
    {
        var length = Length(v);
        return length > 0.00001f ? new Vector3(v.X / length, v.Y / length, v.Z / length) : Vector3.Zero;
    }

    /// <summary>t is limited to 0..1.</summary>
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return new Vector3(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t, a.Z + (b.Z - a.Z) * t);
    }

    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0f, 1f);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = Length(way);
        return length <= step || length == 0f ? to
            : from + new Vector3(way.X / length * step, way.Y / length * step, way.Z / length * step);
    }

    /// <summary>0 to 180 degrees; 0 when either vector is zero.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt((a.X * a.X + a.Y * a.Y + a.Z * a.Z) * (b.X * b.X + b.Y * b.Y + b.Z * b.Z));
        return lengths < 1e-15f ? 0f : Trig.Acos(Math.Clamp(Dot(a, b) / lengths, -1f, 1f)) * RadToDeg;
    }

    public static Vector3 Rotate(Quaternion q, Vector3 v)
    {
        float x = q.X * 2f, y = q.Y * 2f, z = q.Z * 2f;
        float xx = q.X * x, yy = q.Y * y, zz = q.Z * z;
        float xy = q.X * y, xz = q.X * z, yz = q.Y * z;
        float wx = q.W * x, wy = q.W * y, wz = q.W * z;
        return new Vector3(
            (1f - (yy + zz)) * v.X + (xy - wz) * v.Y + (xz + wy) * v.Z,
            (xy + wz) * v.X + (1f - (xx + zz)) * v.Y + (yz - wx) * v.Z,
            (xz - wy) * v.X + (yz + wx) * v.Y + (1f - (xx + yy)) * v.Z);
    }

    public static Quaternion Multiply(Quaternion a, Quaternion b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
        a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        axis = Normalize(axis);
        if (axis == Vector3.Zero)
            return Quaternion.Identity;
        var half = degrees * DegToRad * 0.5f;
        var sin = Trig.Sin(half);
        return new Quaternion(axis.X * sin, axis.Y * sin, axis.Z * sin, Trig.Cos(half));
    }

    /// <summary>Turns about z, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees)
    {
        float sx = Trig.Sin(degrees.X * DegToRad * 0.5f), cx = Trig.Cos(degrees.X * DegToRad * 0.5f);
        float sy = Trig.Sin(degrees.Y * DegToRad * 0.5f), cy = Trig.Cos(degrees.Y * DegToRad * 0.5f);
        float sz = Trig.Sin(degrees.Z * DegToRad * 0.5f), cz = Trig.Cos(degrees.Z * DegToRad * 0.5f);
        return new Quaternion(
            cy * sx * cz + sy * cx * sz,
            sy * cx * cz - cy * sx * sz,
            cy * cx * sz - sy * sx * cz,
            cy * cx * cz + sy * sx * sz);
    }

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>Each angle from 0 to below 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinX = 2f * (q.W * q.X - q.Y * q.Z);
        float x, y, z;
        if (MathF.Abs(sinX) > 0.99999f)
        {
            x = MathF.CopySign(90f, sinX);
            y = 2f * Trig.Atan2(q.Y, q.W) * RadToDeg;
            z = 0f;
        }
        else
        {
            x = Trig.Asin(sinX) * RadToDeg;
            y = Trig.Atan2(2f * (q.W * q.Y + q.X * q.Z), 1f - 2f * (q.X * q.X + q.Y * q.Y)) * RadToDeg;
            z = Trig.Atan2(2f * (q.W * q.Z + q.X * q.Y), 1f - 2f * (q.X * q.X + q.Z * q.Z)) * RadToDeg;
        }
        return new Vector3(Positive(x), Positive(y), Positive(z));

        // An angle just below 0 rounds up to 360 when 360 is added.
        static float Positive(float degrees)
        {
            var positive = degrees < 0f ? degrees + 360f : degrees;
            return positive >= 360f ? positive - 360f : positive;
        }
    }

    /// <summary>Turns forward (+z) to the direction, with y up. A zero direction gives no rotation.</summary>
    public static Quaternion LookRotation(Vector3 direction) => LookRotation(direction, Vector3.UnitY);

    public static Quaternion LookRotation(Vector3 direction, Vector3 up)
    {
        var forward = Normalize(direction);
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var right = Normalize(Cross(up, forward));
        if (right == Vector3.Zero)
            return FromTo(Vector3.UnitZ, forward);
        return FromAxes(right, Cross(forward, right), forward);
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        (from, to) = (Normalize(from), Normalize(to));
        var dot = Dot(from, to);
        if (dot < -0.99999f)
        {
            var axis = Cross(Vector3.UnitX, from);
            return AngleAxis(180f, Length(axis) > 0.001f ? axis : Vector3.UnitY);
        }
        var cross = Cross(from, to);
        return Normalize(new Quaternion(cross.X, cross.Y, cross.Z, 1f + dot));
    }

    public static Quaternion Normalize(Quaternion q)
    {
        var length = MathF.Sqrt(q.X * q.X + q.Y * q.Y + q.Z * q.Z + q.W * q.W);
        return length > 0f ? new Quaternion(q.X / length, q.Y / length, q.Z / length, q.W / length) : Quaternion.Identity;
    }

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        var dot = a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
        var sign = dot < 0f ? -1f : 1f;
        dot *= sign;
        float wa = 1f - t, wb = t;
        if (dot < 0.9995f)
        {
            var angle = Trig.Acos(dot);
            var sin = Trig.Sin(angle);
            wa = Trig.Sin(wa * angle) / sin;
            wb = Trig.Sin(wb * angle) / sin;
        }
        wb *= sign;
        return Normalize(new Quaternion(a.X * wa + b.X * wb, a.Y * wa + b.Y * wb, a.Z * wa + b.Z * wb, a.W * wa + b.W * wb));
    }

    /// <summary>Divides per axis; a divisor of 0 gives 0, not infinity.</summary>
    public static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0f ? 0f : a.X / b.X, b.Y == 0f ? 0f : a.Y / b.Y, b.Z == 0f ? 0f : a.Z / b.Z);

    static Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward)
    {
        var trace = right.X + up.Y + forward.Z;
        if (trace > 0f)
        {
            var s = MathF.Sqrt(trace + 1f);
            var r = 0.5f / s;
            return new Quaternion((up.Z - forward.Y) * r, (forward.X - right.Z) * r, (right.Y - up.X) * r, s * 0.5f);
        }
        if (right.X >= up.Y && right.X >= forward.Z)
        {
            var s = MathF.Sqrt(1f + right.X - up.Y - forward.Z);
            var r = 0.5f / s;
            return new Quaternion(0.5f * s, (right.Y + up.X) * r, (right.Z + forward.X) * r, (up.Z - forward.Y) * r);
        }
        if (up.Y > forward.Z)
        {
            var s = MathF.Sqrt(1f + up.Y - right.X - forward.Z);
            var r = 0.5f / s;
            return new Quaternion((up.X + right.Y) * r, 0.5f * s, (forward.Y + up.Z) * r, (forward.X - right.Z) * r);
        }
        else
        {
            var s = MathF.Sqrt(1f + forward.Z - right.X - up.Y);
            var r = 0.5f / s;
            return new Quaternion((forward.X + right.Z) * r, (forward.Y + up.Z) * r, 0.5f * s, (right.Y - up.X) * r);
        }
    }
}
