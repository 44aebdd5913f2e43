/*
 * Runs the solid collisions in a Box2D world. Each body, or collider without one, owns a Piece
 * with a b2Body, and each solid collider has a Part with its fixtures. Step fits the parts, brings
 * the pieces to their objects, joins them and lists the ground, lets Box2D move everything and
 * writes the outcome back. During its step Box2D calls ShouldCollide and PreSolve here;
 * FindContacts reads the result afterwards. User data points from Box2D to pieces and parts, so
 * these must keep their addresses while in use.
 */
#include "engine/physics/Solids.h"

namespace {
constexpr float kStep = static_cast<float>(Time::kFixedDelta);
// Box2D takes the root of the product of both frictions, so a mover with 0.25 gets 0.5 here.
constexpr float kGroundFriction = 1; // the mover's own decides

b2Vec2 ToBox(Vec2 v) { return {v.x, v.y}; }
Vec2 FromBox(b2Vec2 v) { return {v.x, v.y}; }
}

Solids::Solids() {
    m_World.SetContactListener(this);
    m_World.SetContactFilter(this);
}

// ---- pieces and their parts

Solids::Piece& Solids::PieceOf(Component& owner) {
    Piece& piece = m_Pieces[&owner];
    // The lookup above makes an empty entry for a new owner; a missing box shows that it still has
    // to be filled.
    if (piece.box) return piece;
    b2BodyDef definition;
    // Box2D leaves sleeping bodies out of its solving.
    definition.allowSleep = false;
    definition.fixedRotation = true;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&piece);
    piece.object = owner.GetObject();
    // Null for a collider without a body, which marks the piece as ground.
    piece.body = dynamic_cast<Body*>(&owner);
    piece.box = m_World.CreateBody(&definition);
    return piece;
}

void Solids::DropPiece(const Component& owner) {
    const auto found = m_Pieces.find(&owner);
    if (found == m_Pieces.end()) return;
    b2Body* box = found->second.box;
    // Destroying the box destroys its joints too, including those that other pieces made to it,
    // whose pointers would then dangle.
    for (b2JointEdge* edge = box->GetJointList(); edge; edge = edge->next) // they go with it
        reinterpret_cast<Piece*>(edge->joint->GetUserData().pointer)->joint = nullptr;
    m_World.DestroyBody(box);
    std::erase_if(m_Parts, [&](const auto& part) { return part.second.owner == &owner; });
    m_Pieces.erase(found);
}

// In the order of their making, unlike the map's: the same fight runs the same way twice.
template <class F>
void Solids::EachPiece(F&& f) {
    for (b2Body* box = m_World.GetBodyList(); box; box = box->GetNext())
        f(*reinterpret_cast<Piece*>(box->GetUserData().pointer));
}

bool Solids::Part::IsSameAs(const Part& other) const {
    // Without a tolerance, a turning body would get new fixtures, and so new contacts, at nearly
    // every step.
    constexpr float kTolerance = 0.001f; // turning rounds
    if (owner != other.owner || layer != other.layer || friction != other.friction || bounce != other.bounce)
        return false;
    if (shape.count != other.shape.count || std::abs(shape.radius - other.shape.radius) > kTolerance) return false;
    for (std::size_t i = 0; i < static_cast<std::size_t>(shape.count); i++)
        if (Vec2::Distance(shape.points[i], other.shape.points[i]) > kTolerance) return false;
    return true;
}
bool Solids::Part::IsUprightBox() const {
    const Rect box = shape.Bounds();
    const auto isCorner = [&](Vec2 p) {
        // A box turned within its piece has corners that are not those of its bounds, and fails
        // here.
        return (p.x == box.x || p.x == box.Right()) && (p.y == box.y || p.y == box.Top());
    };
    return shape.count == 4 && piece->angle == 0 &&
           std::all_of(shape.points.begin(), shape.points.begin() + 4, isCorner);
}
Rect Solids::Part::Bounds(Vec2 piecePosition) const { return shape.MovedBy(piecePosition).Bounds(); }

Solids::Part Solids::Describe(const Placed& placed) {
    Body* body = placed.body;
    Part part{.collider = placed.collider, .owner = placed.collider, .shape = placed.shape, .layer = placed.layer};
    part.friction = body ? body->m_Friction : kGroundFriction;
    part.bounce = body ? body->m_Bounce : 0;
    if (body) part.owner = body;
    const Vec2 origin = part.owner->Position();
    // Box2D turns the fixtures by the piece's angle, so just that is undone. An object that began
    // at 30 degrees has a piece at 0, and the 30 stay in the corners.
    const float degrees = body ? PieceOf(*body).angle / kDegToRad : 0;
    // Points become relative to the owner: a corner at (6, 2) on a body at (5, 2) is stored as (1,
    // 0).
    for (Vec2& point : part.shape.points) point = (point - origin).Rotated(-degrees);
    return part;
}

// Keeps a collider's part as its object and its fields have it now.
void Solids::Fit(const Placed& placed) {
    Collider& collider = *placed.collider;
    // A collider that has become a trigger or can touch nothing loses the part it had.
    if (collider.m_IsTrigger || !placed.CanTouch() || placed.shape.count == 0) return DropPart(collider);
    Part part = Describe(placed);
    // An unchanged part keeps its fixtures, and with them the contacts that Box2D remembers.
    if (const auto old = m_Parts.find(&collider); old != m_Parts.end() && old->second.IsSameAs(part)) return;
    DropPart(collider);
    // The part goes into the map before Build, since the fixtures will point to it there.
    Build(m_Parts[&collider] = std::move(part));
}

void Solids::Build(Part& part) {
    Piece& piece = PieceOf(*part.owner);
    part.piece = &piece;
    piece.hasNewWeight = true;
    b2FixtureDef definition;
    // Any even density will do: it spreads the mass by area, and WeighOne scales the total
    // afterwards.
    definition.density = 1;
    definition.friction = part.friction;
    definition.restitution = part.bounce;
    // Impacts slower than this do not bounce, so resting bodies settle.
    definition.restitutionThreshold = 0.5f;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&part);
    const auto add = [&](const b2Shape& shape) {
        definition.shape = &shape;
        part.fixtures.push_back(piece.box->CreateFixture(&definition));
    };
    const auto addPolygon = [&](const Vec2* points, int count) {
        constexpr float kThinnest = 0.01f; // Box2D refuses flat ones
        const Rect bounds = part.shape.Bounds();
        if (std::min(bounds.w, bounds.h) < kThinnest) return;
        b2Vec2 corners[b2_maxPolygonVertices];
        std::transform(points, points + count, corners, ToBox);
        b2PolygonShape polygon;
        polygon.Set(corners, count);
        add(polygon);
    };
    const Outline& shape = part.shape;
    // Three points or more make a polygon; one or two go on to the round ends below.
    if (shape.count > 2) return addPolygon(shape.points.data(), shape.count);
    for (int i = 0; i < shape.count; i++) {
        b2CircleShape end;
        end.m_p = ToBox(shape.points[static_cast<std::size_t>(i)]);
        end.m_radius = shape.radius;
        if (end.m_radius > 0) add(end);
    }
    if (shape.count == 2) { // a capsule's middle is a little narrower, so that it rolls over seams on its ends
        const Vec2 along = (shape.points[1] - shape.points[0]).Normalized();
        const Vec2 side = Vec2{along.y, -along.x} * std::max(0.0f, shape.radius - 0.02f);
        const Vec2 corners[] = {shape.points[0] - side, shape.points[0] + side, shape.points[1] + side,
                                shape.points[1] - side};
        addPolygon(corners, 4);
    }
}

void Solids::DropPart(const Collider& collider) {
    const auto found = m_Parts.find(&collider);
    if (found == m_Parts.end()) return;
    Piece& piece = *found->second.piece;
    // Ground has one part to its piece, so the whole piece goes. DropPiece also erases the part,
    // and `found` may not be used after it.
    if (!piece.body) return DropPiece(collider);
    for (b2Fixture* fixture : found->second.fixtures) piece.box->DestroyFixture(fixture);
    // Destroying a fixture makes Box2D compute the mass anew, which undoes the weight of one.
    piece.hasNewWeight = true;
    m_Parts.erase(found);
}

void Solids::Refilter(const Collider& collider) {
    const auto found = m_Parts.find(&collider);
    if (found == m_Parts.end()) return;
    // Box2D then asks ShouldCollide again for the existing contacts at its next step.
    for (b2Fixture* fixture : found->second.fixtures) fixture->Refilter();
}

// ---- a step

void Solids::Step(const std::vector<Placed>& colliders) {
    // Fitting comes first because it makes the pieces and fixtures that the following passes go
    // through.
    for (const Placed& placed : colliders) Fit(placed);
    EachPiece(BeforeStep);
    EachPiece([this](Piece& piece) { Join(piece); });
    // This needs the types and the enabled state that BeforeStep has just set.
    ListClosedGround();
    constexpr int kVelocityRounds = 8, kPositionRounds = 3;
    m_World.Step(kStep, kVelocityRounds, kPositionRounds);
    EachPiece(AfterStep);
}

void Solids::BeforeStep(Piece& piece) {
    b2Body& box = *piece.box;
    const Vec2 velocity = Place(piece);
    const bool moves = velocity != Vec2{} || box.GetType() == b2_kinematicBody;
    // Static boxes cannot have a velocity, so moving ground becomes kinematic. It stays so when it
    // stops, as a change of type throws its contacts away.
    const b2BodyType type = piece.IsDynamic() ? b2_dynamicBody : moves ? b2_kinematicBody : b2_staticBody;
    if (box.GetType() != type) {
        box.SetType(type);
        piece.hasNewWeight = true;
    }
    if (const Body* body = piece.body) {
        if (box.IsEnabled() != body->IsSimulated()) box.SetEnabled(body->IsSimulated());
        // Equal values mean a mismatch here, since one flag forbids what the other allows.
        if (box.IsFixedRotation() == body->m_CanRotate) {
            box.SetFixedRotation(!body->m_CanRotate);
            piece.hasNewWeight = true;
        }
        box.SetGravityScale(body->m_FreezeY ? 0 : body->m_GravityScale);
        // Set after SetFixedRotation, which clears the spin.
        box.SetAngularVelocity(body->m_Spin * kDegToRad);
    }
    if (std::exchange(piece.hasNewWeight, false)) WeighOne(box);
    // The velocity comes last, because changing the type or the mass can alter it.
    box.SetLinearVelocity(ToBox(velocity));
}

// Brings the piece to where its object was put. Ground goes there by the velocity that this returns, so that it carries
// what stands on it.
Vec2 Solids::Place(Piece& piece) {
    const Body* body = piece.body;
    // The place was noted after the last step, so a difference means that something else has moved
    // the object since.
    const Vec2 position = piece.object->Position(), way = position - piece.place;
    const bool isCarrying = !piece.IsDynamic() && (!body || body->IsSimulated()) && !Space::IsLeap(way);
    // A new piece, a leap or a moved dynamic body is set down at once, without a velocity from the
    // move. The exchange stands first so that isNew is always cleared.
    const bool wasPut = std::exchange(piece.isNew, false) || (way != Vec2{} && !isCarrying);
    if (wasPut) piece.box->SetTransform(ToBox(position), piece.box->GetAngle());
    piece.start = piece.Position();

    Vec2 velocity = body && body->m_Type != BodyType::Static ? body->m_Velocity : Vec2{};
    // Measured from the box itself, so small misses do not add up. With a step of 0.02 s, a shift
    // of 0.1 gives 5 a second.
    if (!wasPut && way != Vec2{}) velocity += (position - piece.start) / kStep;
    // A target replaces the body's own velocity for this step, while the freezes below still hold
    // against it.
    if (body && body->m_Target) velocity = (*body->m_Target - piece.start) / kStep;
    if (body && body->m_FreezeX) velocity.x = 0;
    if (body && body->m_FreezeY) velocity.y = 0;
    return velocity;
}

void Solids::AfterStep(Piece& piece) {
    Body* body = piece.body;
    if (body && body->IsSimulated()) Follow(piece, *body);
    // Noted for every piece, even one switched off, so that the next Place sees just the moves
    // made in between.
    piece.place = piece.object->Position();
}

// The object goes where its piece went.
void Solids::Follow(Piece& piece, Body& body) {
    b2Body& box = *piece.box;
    Vec2 position = piece.Position(), velocity = FromBox(box.GetLinearVelocity());
    // Contacts can still push along a frozen axis, so the place from before the step is restored.
    if (body.m_FreezeX) position.x = piece.start.x, velocity.x = 0;
    if (body.m_FreezeY) position.y = piece.start.y, velocity.y = 0;
    if (position != piece.Position()) box.SetTransform(ToBox(position), box.GetAngle());
    // Other types keep the velocity they were given: their box's may include a target or a shift
    // of the object.
    if (piece.IsDynamic()) {
        body.m_Velocity = velocity;
        if (body.m_CanRotate) body.m_Spin = box.GetAngularVelocity() / kDegToRad;
    }
    // Ground that just followed its object is not written back; the object is already there.
    const bool movesItself = piece.IsDynamic() || body.m_Target || body.m_Velocity != Vec2{};
    if (movesItself && position != piece.start) piece.object->SetPosition(position);
    // Just the turn of this step is added, so the object keeps its starting rotation and any turn
    // made elsewhere.
    if (const float turned = box.GetAngle() - std::exchange(piece.angle, box.GetAngle()); turned != 0)
        piece.object->SetLocalRotation(piece.object->LocalRotation() + turned / kDegToRad);
    body.m_Target.reset();
}

// So that a force means the same to every body, whatever its size.
void Solids::WeighOne(b2Body& box) {
    if (box.GetType() != b2_dynamicBody) return;
    // Starts from the fixtures again, so that an earlier scaling is not scaled once more.
    box.ResetMassData();
    b2MassData weight;
    box.GetMassData(&weight);
    // The inertia shrinks with the mass: mass 4 and inertia 2 become 1 and 0.5, so larger shapes
    // are still harder to turn.
    if (weight.mass > 0) weight.I /= weight.mass;
    weight.mass = 1;
    box.SetMassData(&weight);
}

void Solids::Join(Piece& piece) {
    const Body* other = piece.body ? piece.body->m_JoinedTo.Get() : nullptr;
    // Without a piece for the other body there is nothing to weld to yet; the next step tries
    // again.
    const auto found = other ? m_Pieces.find(other) : m_Pieces.end();
    b2Body* to = found != m_Pieces.end() ? found->second.box : nullptr;
    // Cut, or joined to a different body since.
    if (piece.joint && piece.joint->GetBodyB() != to) {
        m_World.DestroyJoint(piece.joint);
        piece.joint = nullptr;
    }
    if (piece.joint || !to) return;
    b2WeldJointDef definition;
    // The weld holds both as they are placed now, whatever their distance and angle.
    definition.Initialize(piece.box, to, to->GetPosition());
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&piece);
    piece.joint = m_World.CreateJoint(&definition);
}

// ---- who bumps into whom

bool Solids::ShouldCollide(b2Fixture* a, b2Fixture* b) {
    const Part &one = PartOf(a), &other = PartOf(b);
    // Ignoring is entered on both colliders, so asking one is enough.
    return Layers::AreSolid(one.layer, other.layer) && !one.collider->Ignores(*other.collider);
}

void Solids::FindContacts(std::vector<Contact>& found) {
    const auto sideOf = [](b2Fixture* fixture) {
        const Part& part = PartOf(fixture);
        return Contact::Side{part.collider, part.piece->body};
    };
    // Contacts switched off by PreSolve in this step do not count as touching.
    for (b2Contact* contact = m_World.GetContactList(); contact; contact = contact->GetNext())
        if (contact->IsTouching() && contact->IsEnabled())
            found.emplace_back(sideOf(contact->GetFixtureA()), sideOf(contact->GetFixtureB()));
}

// Lets a mover through one-way platforms, and over the seams between neighbouring boxes of ground.
void Solids::PreSolve(b2Contact* contact, const b2Manifold*) {
    const Part *ground = &PartOf(contact->GetFixtureA()), *mover = &PartOf(contact->GetFixtureB());
    b2WorldManifold touch;
    contact->GetWorldManifold(&touch);
    if (ground->piece->IsDynamic()) {
        std::swap(ground, mover);
        // Box2D's normal points from A to B; after the swap it again points from the ground to the
        // mover.
        touch.normal = -touch.normal;
    }
    // Two dynamic bodies have no ground between them and collide as usual.
    if (ground->piece->IsDynamic()) return;
    // Box2D enables a contact again at each update, so this choice is made anew every step.
    if (ground->collider->m_IsOneWay ? IsPassing(*mover, *ground) : IsSeam(*ground, *mover, *contact, touch))
        contact->SetEnabled(false);
}

bool Solids::IsPassing(const Part& mover, const Part& platform) {
    constexpr float kSlack = 0.05f; // standing bodies sink in a little
    constexpr float kRising = 1;
    // Places from before the step tell where the mover came from: with the top at 2, feet at 1.96
    // stand and feet at 1.9 pass.
    const float feet = mover.Bounds(mover.piece->start).y, top = platform.Bounds(platform.piece->start).Top();
    // Relative to the platform, so that one moving upwards does not let go of those who stand on
    // it.
    const float rise = mover.piece->box->GetLinearVelocity().y - platform.piece->box->GetLinearVelocity().y;
    return feet < top - kSlack || rise > kRising;
}

// A push out of a face that the next box covers comes from the seam: nobody could have reached that face.
bool Solids::IsSeam(const Part& ground, const Part& mover, const b2Contact& contact,
                    const b2WorldManifold& touch) const {
    constexpr float kInside = 0.05f, kBeyond = 0.03f, kSideways = 0.1f;
    // The faces below are taken to lie along the axes, so other shapes keep their contacts.
    if (!ground.IsUprightBox()) return false;
    const Rect box = ground.Bounds(ground.piece->Position());
    Vec2 at = FromBox(touch.points[0]);
    if (contact.GetManifold()->pointCount == 2) at = (at + FromBox(touch.points[1])) / 2;
    const auto within = [&](float v, float low, float high) {
        // Keeps the point off the corners, where a test beyond one face could hit what lies beyond
        // the next.
        return std::max(low + kInside, std::min(v, high - kInside));
    };
    at = {within(at.x, box.x, box.Right()), within(at.y, box.y, box.Top())};
    // A box ending at x = 4 with the normal to the right is tested at 4.03, inside a neighbour
    // that begins at 4.
    const Vec2 beyond{touch.normal.x > 0 ? box.Right() + kBeyond : box.x - kBeyond,
                      touch.normal.y > 0 ? box.Top() + kBeyond : box.y - kBeyond};
    // A slanted normal at a corner has two faces to ask about, and one covered face is enough to
    // drop the contact.
    return (std::abs(touch.normal.x) > kSideways && IsCovered({beyond.x, at.y}, ground, mover)) ||
           (std::abs(touch.normal.y) > kSideways && IsCovered({at.x, beyond.y}, ground, mover));
}

bool Solids::IsCovered(Vec2 point, const Part& ground, const Part& mover) const {
    const b2Vec2 at = ToBox(point);
    return std::ranges::any_of(m_Closed, [&](b2Fixture* fixture) {
        // The cheap test on bounds spares most fixtures the exact one.
        if (!fixture->GetAABB(0).Contains({at, at})) return false;
        const Part& part = PartOf(fixture);
        // A neighbour covers the face just if it would itself stop this mover.
        return part.collider != ground.collider && Layers::AreSolid(part.layer, mover.layer) &&
               !part.collider->Ignores(*mover.collider) && fixture->TestPoint(at);
    });
}

// Box2D's own search would go through everybody who stands there, for each of them.
void Solids::ListClosedGround() {
    // Filled anew each step, since fitting may have destroyed fixtures that were listed before.
    m_Closed.clear();
    EachPiece([this](Piece& piece) {
        // A disabled box has no bounds in Box2D's broad phase, which IsCovered asks for.
        if (piece.IsDynamic() || !piece.box->IsEnabled()) return;
        for (b2Fixture* fixture = piece.box->GetFixtureList(); fixture; fixture = fixture->GetNext())
            if (!PartOf(fixture).collider->m_IsOneWay) m_Closed.push_back(fixture);
    });
}
