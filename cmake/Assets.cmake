# What is made at build time: it lies in the folder "assets" beside the programs. The tools draw and play only what changed.
set(made ${CMAKE_BINARY_DIR}/assets)
set(python /usr/bin/python3) # not the first on the path: only this one sees Debian's packages
set(tools ${CMAKE_SOURCE_DIR}/tools)

file(GLOB pictures CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/pictures/*)
add_custom_command(OUTPUT ${made}/sprites.txt
    COMMAND ${python} ${tools}/atlas.py ${made}
    DEPENDS ${tools}/atlas.py ${tools}/pictures.py ${pictures}
    COMMENT "Drawing the pictures" VERBATIM)

set(places ${CMAKE_SOURCE_DIR}/assets/content/map.xml)
set(ground ${CMAKE_SOURCE_DIR}/assets/pictures)
add_custom_command(OUTPUT ${made}/map.png
    COMMAND ${python} ${tools}/island.py ${places} ${made}/map.png
    DEPENDS ${tools}/island.py ${tools}/pictures.py ${places} ${ground}/palette.txt ${ground}/places.pic ${ground}/terrain.pic
    COMMENT "Composing the island map" VERBATIM)

file(GLOB scores CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/sounds/*)
add_custom_command(OUTPUT ${made}/sounds.txt
    COMMAND ${python} ${tools}/scores.py build ${made}
    DEPENDS ${tools}/scores.py ${scores}
    COMMENT "Playing the scores" VERBATIM)

add_custom_target(assets ALL DEPENDS ${made}/sprites.txt ${made}/map.png ${made}/sounds.txt)
