namespace Quillmark.Desktop;

// Effects: their areas on the ground and their particles.

sealed partial class StagePainter
{
    static readonly Vector2[] outlineSides = [new(-1f, 0f), new(1f, 0f), new(0f, -1f), new(0f, 1f)];

    void PrepareAreas()
    {
        foreach (var (_, renderer) in visible)
            if (renderer is ParticleSystem system && !IsSign(system))
                for (var layer = 0; layer < system.LayerCount; layer++)
                    if (system.KindOf(layer) is { Ground: { } ground } kind && system.ParticlesOf(layer) is [var told, ..])
                        // After the blow, the area stays for its debris but is no danger any more.
                        areas.Show(system, layer, GroundOf(system), particles.GroundOf(ground), kind.Color * ColourOf(system),
                            scene.ShareOf(system), now, system.IsHostile && scene.MustBeLeft && told.Age < told.Life, IsOnWall(system));
        areas.Prepare(now);
    }

    /// <summary>Opacity of a sign at an age in seconds. Once the player has had time to read it, it is fainter.</summary>
    public static float ShareOfSign(float age)
    {
        const float read = 0.9f, quieter = 0.45f;
        return 1f - quieter * Pose.Smooth(read, 1.5f * read, age);
    }

    /// <summary>Whether an effect is a sign that is attached to a figure: it is smaller and has no area on the ground.</summary>
    bool IsSign(ParticleSystem system) =>
        system is { IsPlayers: false, Gunner: null, Area.Shape: AreaShape.None } && OwnerOf(system) != null;

    /// <summary>The ground under an effect. A ring that only marks a figure lies under its feet, wherever it is drawn.</summary>
    Area GroundOf(ParticleSystem system) => system.GroundArea is var area && system.Area.Shape == AreaShape.None
        && OwnerOf(system) is { } owner ? area with { Place = area.Place + owner.Actor.Aside } : area;

    bool IsOnWall(ParticleSystem system) => scene.HasWall && system.IsRaised;

    /// <summary>The figure to which an effect is attached, if any is in this frame.</summary>
    Shown? OwnerOf(ParticleSystem system)
    {
        for (var place = system.Transform.Parent; place != null; place = place.Parent)
            if (place.Get<FigureRenderer>() is { } figure)
                return cast.Find(figure);
        return null;
    }

    /// <summary>
    /// How far from its true place a renderer is drawn: an effect follows its figure, and a shot leaves the visible muzzle.
    /// </summary>
    Vector2 AsideOf(Renderer renderer)
    {
        const float joins = 12f;
        if (renderer is not ParticleSystem system)
            return default;
        if (OwnerOf(system) is { } owner)
            return owner.Place - owner.True;
        if (cast.Find(system.Gunner) is not { HasGun: true } gunner)
            return default;
        var start = view.ToPixels(gunner.Renderer.Transform.Position with { Y = system.Transform.Position.Y });
        return (gunner.Muzzle - start) * (1f - Pose.Smooth(0f, joins * view.Unit, Vector2.Distance(start, view.ToPixels(system))));
    }

    /// <summary>Draws effects that lie flat: those on the ground, or, once the wall is drawn, those on the wall.</summary>
    void DrawFlat(bool areRaised)
    {
        foreach (var (_, renderer) in visible)
            if (renderer is ParticleSystem system && IsOnWall(system) == areRaised && !IsSign(system))
                DrawParticles(system, isFlat: true);
    }

    /// <summary>An effect that is being drawn: its place at the last tick, its place between the last two ticks, and its tint.</summary>
    readonly record struct Spell(ParticleSystem System, Vector2 Now, Vector2 Between, Vector4 Tint, bool IsFlat, bool IsSign);

    void DrawParticles(ParticleSystem system, bool isFlat)
    {
        var aside = AsideOf(system);
        Vector2 now = view.ToPixels(system.Transform.Position) + aside, between = view.ToPixels(system) + aside;
        if (cast.Find(system.Gunner) is { HasGun: true } gunner)
        {
            // Of a volley, only one shot is drawn. None is drawn while a boss is introduced: it could cover his face.
            if (!isFlat && Moment.Spot <= 0f && !shots.Exists(shot => Vector2.Distance(shot, between) < 4f * view.Unit))
                DrawShot(gunner, between);
            return;
        }
        // Effects fade out while all figures are shown as silhouettes.
        var tint = ColourOf(system);
        tint.W *= (1f - Moment.Shadow) * scene.ShareOf(system) * (OwnerOf(system)?.Presence ?? 1f);
        var isSign = IsSign(system);
        if (isSign)
            tint.W *= ShareOfSign(system.Age);
        // Ground effects of heroes are fainter, so that the fighters stand out.
        if (isFlat && !system.IsPlayers && !system.IsHostile)
            tint.W *= 0.6f;
        var spell = new Spell(system, now, between, tint, isFlat, isSign);
        for (var layer = 0; layer < system.LayerCount; layer++)
            if (system.KindOf(layer) is { Ground: null } kind && kind.Flat == isFlat && system.ParticlesOf(layer).Length > 0)
                DrawLayer(spell, kind, layer);
    }

    /// <summary>Places of the shots that are drawn in this frame.</summary>
    readonly List<Vector2> shots = [];

    /// <summary>Draws a shot. An enemy's shot is a ball, so that it isn't taken for one of the player's.</summary>
    void DrawShot(Shown gunner, Vector2 tip)
    {
        const float size = 1.9f;
        shots.Add(tip);
        if (gunner.Actor.Side == Side.Own)
        {
            blows.DrawShot(gunner.Actor, gunner.Muzzle, tip);
            return;
        }
        var (ball, way) = (pictures.Get("shot.foe", 1.5f), tip - gunner.Muzzle);
        ball = ball with { Anchor = new Vector2(ball.Width - ball.Height / 2f, ball.Height / 2f) };
        SpriteBatch.Draw(ball, tip, size * view.Unit / ball.Height, MathF.Atan2(way.Y, way.X) * Space.RadToDeg);
    }

    /// <summary>Draws all particles of a layer.</summary>
    void DrawLayer(in Spell spell, ParticleKind kind, int layer)
    {
        var system = spell.System;
        // Particles move on between two ticks.
        var behind = (blend - 1f) * Clock.Delta;
        var scale = kind.KnowsArea ? 1f : system.ShownScale;
        var place = kind.StaysBehind ? spell.Now : spell.Between;
        var (sprite, state) = (default(Sprite), -1);
        foreach (ref readonly var particle in system.ParticlesOf(layer))
        {
            if (particle.Age < 0f)
                continue;
            if (kind.Figure == null && (state < 0 || kind.Film.Length > 0 && state != kind.StateAt(particle)))
            {
                state = kind.Film.Length > 0 ? kind.StateAt(particle) : 0;
                sprite = SpriteOf(spell, kind, state);
            }
            var moved = particle.Position + particle.Velocity * behind;
            var (pop, fade) = GrownAt(system, kind, layer, particle);
            var at = place + view.WayOf(moved * scale);
            if (kind.Figure != null)
            {
                DrawSpirit(kind, particle, at, pop * scale, spell.Tint);
                continue;
            }
            var isOfSide = kind.IsMark && system.Caster != null;
            var colour = (isOfSide ? AreaPainter.EdgeOf(system) with { W = kind.Color.W } : kind.Color) * spell.Tint;
            // Effects that are sorted higher don't take the hour's tint.
            if (!kind.Glows && system.SortingOrder <= 1)
                colour *= motion.Tone;
            colour.W *= fade;
            if (kind.Fits)
                DrawInArea(spell, kind, particle, sprite, pop, colour);
            else
                DrawSingle(spell, kind, particle, sprite, at, particle.Size * pop * scale, colour);
        }
    }

    Sprite SpriteOf(in Spell spell, ParticleKind kind, int state)
    {
        var sign = kind.IsOpen ? spell.System.Sign : null;
        var sprite = pictures.Get(kind.Film.Length > 0 ? kind.Film[state] : sign ?? kind.Sprite, kind.Detail);
        return kind.Stands ? sprite with { Anchor = new Vector2(sprite.Width / 2f, sprite.Height) } : sprite.Centred;
    }

    /// <summary>Returns a particle's scale and opacity: it grows quickly, beyond its size if it stands, and fades at the end.</summary>
    static (float Pop, float Fade) GrownAt(ParticleSystem system, ParticleKind kind, int layer, in Engine.Particle particle)
    {
        var age = particle.Age / particle.Life;
        var pop = kind.Stands ? Spring(MathF.Min(1f, particle.Age / MathF.Min(0.2f, particle.Life * 0.35f)))
            : MathF.Min(1f, 0.45f + particle.Age / 0.06f * 0.55f);
        if (!kind.KnowsArea || kind.Flat)
            return (pop, MathF.Min(1f, (1f - age) * (kind.KnowsArea ? 5f : 2.2f)));
        // A body that stands in an area never fades: it shrinks at the end, unless another layer follows in its place.
        return (pop * (layer + 1 < system.LayerCount && system.KindOf(layer + 1).Follows ? 1f : MathF.Min(1f, (1f - age) * 6f)), 1f);
    }

    /// <summary>Draws a particle that is stretched over the effect's area.</summary>
    void DrawInArea(in Spell spell, ParticleKind kind, in Engine.Particle particle, in Sprite sprite, float pop, Vector4 colour)
    {
        // The larger a mark, the fainter.
        if (kind.IsMark)
            colour.W *= Math.Clamp(6f / spell.System.GroundArea.Size, 0.35f, 1f);
        DrawFitted(spell.System.GroundArea, sprite, particle, pop, kind, colour, kind.Glows ? Paint.Glow : Paint.Normal);
    }

    /// <summary>Draws a particle that has a size of its own.</summary>
    void DrawSingle(in Spell spell, ParticleKind kind, in Engine.Particle particle, in Sprite sprite, Vector2 at, float size,
        Vector4 colour)
    {
        // Greatest heights in units: no particle is taller than a fighter, and signs are smaller. Those larger than "body" get an outline.
        const float tallest = 4.5f, ofMany = 2.4f, sign = 1.1f, body = 1.2f;
        var system = spell.System;
        if (!spell.IsFlat && !system.IsPlayers)
            size = MathF.Min(size, spell.IsSign ? sign : tallest);
        // Effects over the whole field have many particles, which are small so that they hide nobody. What is alone there is as large as
        // told: the cannon, a sign that falls on the field, a blast that crosses it.
        var isAlone = kind.Burst == 1
            && (kind.Lands || kind.Place == ParticlePlace.Near || kind is { Place: ParticlePlace.Front, IsAimed: true });
        if (system.GroundArea.IsField && !isAlone)
            size = MathF.Min(size, ofMany);
        var (isBody, rim) = (size > body, MathF.Min(0.15f, size * 0.04f) * view.Unit);
        size *= view.Unit / sprite.Height;
        var (rotation, paint) = (particle.Rotation, kind.Glows ? Paint.Glow : Paint.Normal);
        if (kind.IsAimed)
        {
            var ahead = view.WayOf(particle.Velocity == Vector3.Zero ? system.Transform.Forward : particle.Velocity);
            rotation += MathF.Atan2(ahead.Y, ahead.X) * Space.RadToDeg;
        }
        if (spell.IsFlat)
        {
            SpriteBatch.DrawFlat(sprite, at, new Vector2(size, size * 0.77f), rotation, colour, paint);
            return;
        }
        // A cast body has an outline in the colour of its side, as fighters have; but not if it belongs to an effect over the whole field.
        if (system.Caster != null && !system.GroundArea.IsField && !kind.Glows && colour.W > 0.7f && isBody)
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, at + side * rim, new Vector2(size), rotation, AreaPainter.EdgeOf(system) with { W = colour.W },
                    Paint.Silhouette);
        SpriteBatch.Draw(sprite, at, new Vector2(size), rotation, colour, paint);
    }

    static float Spring(float age) => 1f + 2.9f * MathF.Pow(age - 1f, 3f) + 1.9f * MathF.Pow(age - 1f, 2f);

    /// <summary>Draws a figure that is a part of an effect. A glowing one has a bright outline.</summary>
    void DrawSpirit(ParticleKind kind, in Engine.Particle particle, Vector2 place, float scale, Vector4 tint)
    {
        var height = particle.Size * scale * view.Unit * 3f;
        var cache = height > figures.PixelsPerHeight * FigureCache.MostEnlarged ? largeFigures : figures;
        if (cache.Find(kind.Figure!) is not { } figure)
            return;
        if (cache != figures)
            cache.ReachSize(figure, height);
        var clip = kind.Clip == Clip.Idle && particle.Velocity with { Y = 0f } != Vector3.Zero ? Clip.Walk : kind.Clip;
        var phase = clip.Loops() ? particle.Age / clip.Seconds() % 1f : MathF.Min(0.99f, particle.Age / clip.Seconds());
        // A standing figure faces the viewer, turned a little to the right.
        var yaw = particle.Velocity with { Y = 0f } is var way && way != Vector3.Zero
            ? MathF.Atan2(Space.Dot(way, view.Camera.Transform.Right), way.X) * Space.RadToDeg : 30f;
        var sprite = cache.Get(figure, clip, phase, Math.Clamp(yaw, -figure.Text.Turn, figure.Text.Turn));
        var size = new Vector2(height / cache.SizeOf(figure));
        var colour = kind.Color * tint;
        if (kind.Glows)
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, place + side * (height * 0.035f), size, 0f, colour, Paint.Silhouette);
        SpriteBatch.Draw(sprite, place, size, 0f, kind.Glows ? Vector4.Lerp(colour, Vector4.One, 0.5f) : colour, Paint.Normal,
            kind.Glows ? 0.35f : 0f);
    }

    /// <summary>
    /// Draws a sprite stretched over an area, its top ahead, turned about the middle. In a band, a particle's size counts only if it grows.
    /// </summary>
    void DrawFitted(in Area area, in Sprite sprite, in Engine.Particle particle, float pop, ParticleKind kind, Vector4 colour, Paint paint)
    {
        var (sin, cos) = MathF.SinCos(particle.Rotation * Space.DegToRad);
        var (size, grows) = (MathF.Min(area.Size * particle.Size, kind.Most), kind.Grow != 0f);
        var across = (area.Right * cos - area.Ahead * sin) * (size * pop);
        // A sprite that grows on the whole field keeps its proportions.
        var isStretched = area.Shape == AreaShape.Band && !(grows && area.Size > area.Reach / 4f);
        var along = (area.Ahead * cos + area.Right * sin)
            * (pop * (isStretched ? MathF.Min(area.Reach / 2f * (grows ? particle.Size : 1f), kind.Most) : size));
        var middle = area.Middle + new Vector3(0f, particle.Position.Y, 0f);
        SpriteBatch.Quad(sprite, view.ToPixels(middle - across + along), view.ToPixels(middle - across - along),
            view.ToPixels(middle + across - along), view.ToPixels(middle + across + along), colour, paint);
    }

    void DrawTrail(Trail trail)
    {
        var points = trail.Points;
        var colour = ColourOf(trail);
        var sprite = pictures.Get("p.dot", 1f) with { Anchor = default };
        for (var i = 0; i < points.Length - 1; i++)
        {
            Vector2 a = view.ToPixels(points[i]), b = view.ToPixels(points[i + 1]);
            var way = b - a;
            if (way.LengthSquared() < 0.5f)
                continue;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * trail.Width * view.Unit / 2f;
            float from = 1f - (float)i / points.Length, to = 1f - (float)(i + 1) / points.Length;
            var middle = sprite with { X = sprite.X + sprite.Width / 2f - 1f, Width = 2f };
            SpriteBatch.Quad(middle, a - side * from, a + side * from, b + side * to, b - side * to,
                colour with { W = colour.W * from * 0.6f }, Paint.Glow);
        }
    }
}
