// Colours as they are. Software copies these by rows, but would swap red and blue of any that are put together here.
// include: corners areas
#ifdef FRAGMENT
uniform highp sampler2D picture; // else they would be rounded, and not copied

void main() { shown = texture(picture, place); }
#endif
